/*
 * Finds the pairs of colliders that may touch, by sorting them into columns by their left edges
 * and testing each against those that follow. FindPairs drives one pass: Gather copies colliders
 * and bounds out of the banks, Sort spreads them in column order over parallel arrays and leaves
 * in Ends where each column stops, and LookRight reads both to hand overlapping pairs to
 * Touches.Consider. The static arrays are reused, so one pass has to finish before the next
 * begins.
 */
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace Drovane.Engine;

/// <summary>Everything that may touch something, from left to right, so that each looks only at those beside it.</summary>
internal static class Crowd
{
    private const int ColumnCount = 256;

    /// <summary>
    /// Sort fills it in three stages: counts, beginnings, ends. Counts of 2, 0 and 3 become
    /// beginnings 0, 2 and 2, and then ends 2, 2 and 5.
    /// </summary>
    private static readonly int[] Ends = new int[ColumnCount];

    private static Member[] _members = new Member[256];
    private static int _count;
    private static float _origin;
    private static float _perUnit;

    // The same members in order, each value side by side for eight looks at a time.
    private static Collider[] _colliders = [];
    private static float[] _left = [];
    private static float[] _bottom = [];
    private static float[] _right = [];
    private static float[] _top = [];
    private static uint[] _layer = [];

    /// <summary>Hands on each pair whose bounds overlap and whose layers may touch, once.</summary>
    public static void FindPairs()
    {
        Gather();
        if (_count > 1)
            Sort();
        for (var i = 0; i < _count - 1; i++)
            LookRight(i);
    }

    public static void Forget()
    {
        // Whole arrays, since entries past _count may still hold colliders from a fuller pass.
        Array.Clear(_members);
        Array.Clear(_colliders);
    }

    private static void Gather()
    {
        _count = 0;
        for (var bits = Physics.Filled(LayerMask.All, true, true); bits != 0UL; bits &= bits - 1UL)
        {
            var bank = Physics.BankAt(BitOperations.TrailingZeroCount(bits));
            if (Layers.Touches(bank.Layer) == LayerMask.None)
                continue;

            while (_members.Length < _count + bank.Count)
                Array.Resize(ref _members, _members.Length * 2);
            for (var slot = 0; slot < bank.Count; slot++)
                _members[_count++] = new Member(bank[slot], bank.BoundsAt(slot));
        }
        // The length of _left stands for all six arrays, which only Grow sizes. The extra
        // Bank.Width leaves room for the last block to read past the end.
        if (_left.Length < _count + Bank.Width)
            Grow();
    }

    // Into columns, which is order enough, and takes two walks however many there are.
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void Sort()
    {
        var (least, most) = (float.MaxValue, float.MinValue);
        foreach (ref var member in _members.AsSpan(0, _count))
            (least, most) = (MathF.Min(least, member.Box.Min.X), MathF.Max(most, member.Box.Min.X));
        _origin = least;
        // Left edges from 10 to 61 give 255 / 51 = 5 columns per unit, so 20 falls into column 50.
        // The floor of 1 avoids dividing by zero when all begin at the same x.
        _perUnit = (ColumnCount - 1) / MathF.Max(most - least, 1f);

        Array.Clear(Ends);
        foreach (ref var member in _members.AsSpan(0, _count))
            Ends[Column(member.Box.Min.X)]++;
        for (int i = 0, sum = 0; i < ColumnCount; i++)
            (Ends[i], sum) = (sum, sum + Ends[i]);
        // Filling a column moves its beginning on to its end.
        foreach (ref var member in _members.AsSpan(0, _count))
            Place(Ends[Column(member.Box.Min.X)]++, member);
        // Looks go on past the last one, and must not meet old ones there.
        Array.Clear(_layer, _count, Bank.Width);
    }

    private static int Column(float x) => Math.Clamp((int)((x - _origin) * _perUnit), 0, ColumnCount - 1);

    private static void Place(int index, in Member member)
    {
        _colliders[index] = member.Collider;
        (_left[index], _bottom[index]) = (member.Box.Min.X, member.Box.Min.Y);
        (_right[index], _top[index]) = (member.Box.Max.X, member.Box.Max.Y);
        _layer[index] = 1u << member.Collider.Bank!.Layer;
    }

    private static void LookRight(int index)
    {
        var left = Vector256.Create(_left[index]);
        var bottom = Vector256.Create(_bottom[index]);
        var right = Vector256.Create(_right[index]);
        var top = Vector256.Create(_top[index]);
        // One direction is enough, because Layers.SetTouching always changes both.
        var touches = Vector256.Create(Layers.Touches(BitOperations.TrailingZeroCount(_layer[index])).Bits);
        // Whoever begins left of this right edge lies in its column or an earlier one, so nothing
        // in later columns can overlap. Within a column there is no order, which is why left and
        // right are still tested below.
        var end = Ends[Column(_right[index])];
        for (var at = index + 1; at < end; at += Bank.Width)
        {
            var apart = Vector256.GreaterThanOrEqual(Vector256.LoadUnsafe(ref _left[at]), right)
                | Vector256.GreaterThanOrEqual(Vector256.LoadUnsafe(ref _bottom[at]), top)
                | Vector256.LessThanOrEqual(Vector256.LoadUnsafe(ref _right[at]), left)
                | Vector256.LessThanOrEqual(Vector256.LoadUnsafe(ref _top[at]), bottom)
                | Vector256.Equals(Vector256.LoadUnsafe(ref _layer[at]) & touches, Vector256<uint>.Zero).AsSingle();
            for (var lanes = ~apart.ExtractMostSignificantBits() & 0xffu; lanes != 0; lanes &= lanes - 1)
                Touches.Consider(_colliders[index], _colliders[at + BitOperations.TrailingZeroCount(lanes)]);
        }
    }

    private static void Grow()
    {
        var size = _members.Length + Bank.Width;
        Array.Resize(ref _colliders, size);
        Array.Resize(ref _left, size);
        Array.Resize(ref _bottom, size);
        Array.Resize(ref _right, size);
        Array.Resize(ref _top, size);
        Array.Resize(ref _layer, size);
    }

    private readonly record struct Member(Collider Collider, Box Box);
}
