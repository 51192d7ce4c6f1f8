using System.Runtime.CompilerServices;

namespace Drovane.Engine;

internal enum TouchStep
{
    Begin,
    Stay,
    End,
}

/// <summary>The pairs of colliders that touch, and who is told of it.</summary>
internal static class Touches
{
    private static Pair[] _pairs = new Pair[64];
    private static Pair[] _merged = new Pair[64];
    private static int _count;

    private static Pair[] _found = new Pair[64];
    private static ulong[] _foundKeys = new ulong[64];

    // Numbers are sorted in place of the pairs themselves, which are large and full of references.
    private static int[] _foundOrder = new int[64];
    private static int _foundCount;

    /// <summary>The scene that is being removed. Its objects are not told that their touches end.</summary>
    public static Scene? Leaving { get; set; }

    private enum State : byte
    {
        New,
        Old,
        Lost,
        Over,
    }

    /// <summary>Finds all pairs first and tells them then: those that ended, that began and that go on, the oldest first.</summary>
    public static void Step()
    {
        _foundCount = 0;
        Crowd.FindPairs();
        Array.Sort(_foundKeys, _foundOrder, 0, _foundCount);
        Merge();
        for (var i = 0; i < _count; i++)
            if (_pairs[i].State == State.Lost)
                Finish(i);
        for (var i = 0; i < _count; i++)
            if (_pairs[i].State == State.New)
                Begin(i);
        for (var i = 0; i < _count; i++)
            if (_pairs[i].State == State.Old)
                Stay(i);
    }

    /// <summary>Ends all touches of a collider, told at once.</summary>
    public static void End(Collider collider)
    {
        for (var i = 0; i < _count && collider.TouchCount > 0; i++)
            if (_pairs[i].State != State.Over && (_pairs[i].First == collider || _pairs[i].Second == collider))
                Finish(i);
    }

    public static void Forget()
    {
        Array.Clear(_found);
        Array.Clear(_merged);
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static void Tell(SceneObject o, Collider other, TouchStep step)
    {
        if (o.TouchHearers == 0 || (step == TouchStep.End && Leaving is not null && o.Scene == Leaving))
            return;

        var wanted = step == TouchStep.Stay ? Steps.TouchStay : Steps.Touch;
        var components = o.Components;
        for (var i = 0; i < components.Count; i++)
        {
            var component = components[i];
            // An end reaches disabled components too, or they would count what left.
            if (!component.Type.Has(wanted) || (!component.IsOn && step != TouchStep.End))
                continue;

            try
            {
                switch (step)
                {
                    case TouchStep.Begin: component.CallTouchBegin(other); break;
                    case TouchStep.Stay: component.CallTouchStay(other); break;
                    case TouchStep.End: component.CallTouchEnd(other); break;
                }
            }
            catch (Exception error)
            {
                Life.Report(component, "OnTouch" + step, error);
            }
        }
    }

    // Telling may end this pair or others, and never adds any.

    private static void Begin(int index)
    {
        ref var pair = ref _pairs[index];
        pair.FirstHeard = true;
        Tell(pair.First.Object, pair.Second, TouchStep.Begin);
        if (pair.State == State.Over)
            return;

        pair.SecondHeard = true;
        Tell(pair.Second.Object, pair.First, TouchStep.Begin);
    }

    private static void Stay(int index)
    {
        ref var pair = ref _pairs[index];
        Tell(pair.First.Object, pair.Second, TouchStep.Stay);
        if (pair.State != State.Over)
            Tell(pair.Second.Object, pair.First, TouchStep.Stay);
    }

    private static void Finish(int index)
    {
        ref var pair = ref _pairs[index];
        pair.State = State.Over;
        pair.First.TouchCount--;
        pair.Second.TouchCount--;
        if (pair.FirstHeard)
            Tell(pair.First.Object, pair.Second, TouchStep.End);
        if (pair.SecondHeard)
            Tell(pair.Second.Object, pair.First, TouchStep.End);
    }

    /// <summary>Takes a pair whose bounds overlap, if it is one that somebody hears of.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static void Consider(Collider collider, Collider other)
    {
        if ((collider.Solid && other.Solid) || collider.Object == other.Object
            || (collider.Object.TouchHearers == 0 && other.Object.TouchHearers == 0)
            || collider.Skip.Has(other.Object.Layer) || other.Skip.Has(collider.Object.Layer) || !Physics.Overlaps(collider, other))
            return;

        if (_foundCount == _found.Length)
        {
            Array.Resize(ref _found, _foundCount * 2);
            Array.Resize(ref _foundKeys, _foundCount * 2);
            Array.Resize(ref _foundOrder, _foundCount * 2);
        }
        var (first, second) = collider.Age < other.Age ? (collider, other) : (other, collider);
        var key = (ulong)first.Age << 32 | (uint)second.Age;
        _foundKeys[_foundCount] = key;
        _foundOrder[_foundCount] = _foundCount;
        _found[_foundCount++] = new Pair { First = first, Second = second, Key = key };
    }

    // Both lists are in order, so one walk tells what is new, what goes on and what is lost.
    private static void Merge()
    {
        if (_merged.Length < _count + _foundCount)
            Array.Resize(ref _merged, (_count + _foundCount) * 2);
        int old = 0, found = 0, to = 0;
        while (true)
        {
            while (old < _count && _pairs[old].State == State.Over)
                old++;
            if (old == _count && found == _foundCount)
                break;

            if (old == _count || (found < _foundCount && _foundKeys[found] < _pairs[old].Key))
            {
                _merged[to] = _found[_foundOrder[found++]];
                _merged[to].First.TouchCount++;
                _merged[to++].Second.TouchCount++;
                continue;
            }

            _merged[to] = _pairs[old++];
            var goesOn = found < _foundCount && _foundKeys[found] == _merged[to].Key;
            _merged[to++].State = goesOn ? State.Old : State.Lost;
            if (goesOn)
                found++;
        }
        // What is over must not keep its objects.
        Array.Clear(_pairs, 0, _count);
        (_pairs, _merged) = (_merged, _pairs);
        _count = to;
    }

    private struct Pair
    {
        public Collider First;
        public Collider Second;
        public ulong Key;
        public State State;
        public bool FirstHeard;
        public bool SecondHeard;
    }
}
