using System.Runtime.CompilerServices;

namespace Drovane.Engine;

// Where the colliders are kept, and the rough search that every question begins with.
public static partial class Physics
{
    // The areas of all layers, then the solids.
    private static readonly Bank[] Banks = [.. Enumerable.Range(0,
        2 * Layers.Count).Select(i => new Bank(i % Layers.Count, i >= Layers.Count))];

    // One bit for each bank that holds anything.
    private static ulong _filled;

    // No game code runs while a question is answered, so one list serves them all.
    private static Collider[] _near = new Collider[64];

    internal static void Step()
    {
        RefreshAll();
        Touches.Step();
    }

    /// <summary>Lets go of all that was found so far, which may be destroyed by now.</summary>
    internal static void Forget()
    {
        Array.Clear(_near);
        foreach (var bank in Banks)
            bank.Forget();
        Crowd.Forget();
        Touches.Forget();
    }

    internal static void Add(Collider collider)
    {
        var index = collider.Object.Layer + (collider.Solid ? Layers.Count : 0);
        Banks[index].Add(collider);
        _filled |= 1UL << index;
    }

    internal static void Remove(Collider collider)
    {
        if (collider.Bank is not { } bank)
            return;

        bank.Remove(collider);
        if (bank.Count == 0)
            _filled &= ~(1UL << (bank.Layer + (bank.Solid ? Layers.Count : 0)));
    }

    internal static void Moved(Collider collider) => collider.Bank?.Note(collider);

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    internal static void Moved(List<Collider> colliders)
    {
        foreach (var collider in colliders)
            collider.Bank?.Note(collider);
    }

    /// <summary>Ends all touches while the old layer still holds.</summary>
    internal static void LayerChanging(List<Collider> colliders)
    {
        for (var i = colliders.Count - 1; i >= 0; i--)
            if (i < colliders.Count)
                Touches.End(colliders[i]);
    }

    internal static void LayerChanged(List<Collider> colliders)
    {
        foreach (var collider in colliders)
        {
            Remove(collider);
            Add(collider);
        }
    }

    internal static void EndTouches(Collider collider) => Touches.End(collider);

    /// <summary>The filled banks of some layers, one bit each.</summary>
    internal static ulong Filled(LayerMask mask, bool areas, bool solids) =>
        _filled & ((areas ? mask.Bits : 0UL) | (solids ? (ulong)mask.Bits << Layers.Count : 0UL));

    internal static Bank BankAt(int index) => Banks[index];

    private static void RefreshAll()
    {
        for (var bits = _filled; bits != 0UL; bits &= bits - 1UL)
            Banks[BitOperations.TrailingZeroCount(bits)].Refresh();
    }

    /// <summary>All whose bounds overlap a box.</summary>
    private static ReadOnlySpan<Collider> Near(in Box box, LayerMask mask)
    {
        var count = 0;
        for (var bits = Filled(mask, true, true); bits != 0UL; bits &= bits - 1UL)
        {
            var bank = Banks[BitOperations.TrailingZeroCount(bits)];
            bank.Refresh();
            for (var block = 0; block < bank.BlockCount; block++)
                if (bank.Overlapping(block, box) is not 0 and var lanes)
                    Take(bank, block, lanes, ref count);
        }
        return _near.AsSpan(0, count);
    }

    /// <summary>All whose bounds lie in the way.</summary>
    private static ReadOnlySpan<Collider> Near(in Sweep sweep, LayerMask mask, bool solids)
    {
        var count = 0;
        var way = sweep.Way;
        for (var bits = Filled(mask, !solids, true); bits != 0UL; bits &= bits - 1UL)
        {
            var bank = Banks[BitOperations.TrailingZeroCount(bits)];
            bank.Refresh();
            // PERF: most casts are short, and the box around them passes nearly all blocks at half the price.
            for (var block = 0; block < bank.BlockCount; block++)
                if (bank.Overlapping(block, way) is not 0 and var lanes)
                    Take(bank, block, lanes & bank.Entered(block, sweep), ref count);
        }
        return _near.AsSpan(0, count);
    }

    private static void Take(Bank bank, int block, uint lanes, ref int count)
    {
        for (; lanes != 0; lanes &= lanes - 1)
        {
            if (count == _near.Length)
                Array.Resize(ref _near, count * 2);
            _near[count++] = bank[block * Bank.Width + BitOperations.TrailingZeroCount(lanes)];
        }
    }
}
