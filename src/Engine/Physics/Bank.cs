/*
 * Stores the colliders of one layer without gaps and tests their bounds eight at a time. A
 * collider knows its bank and slot; Note puts it on a list when it has moved, and Refresh then
 * takes the new bounds of those listed. Refresh must therefore run before Entered, Overlapping or
 * BoundsAt, or they see old places. The two tests answer with a bit for each lane, and block times
 * Width plus the bit's number is the slot.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;

namespace Drovane.Engine;

/// <summary>The colliders of one layer, solids or areas, with their bounds side by side.</summary>
internal sealed class Bank(int layer, bool solid)
{
    /// <summary>Bounds lie in blocks: eight left edges, eight lower ones, eight right, eight upper.</summary>
    public const int Width = 8;

    private const int BlockSize = 4 * Width;

    // Far from everything, so that no test meets an empty place.
    private const float Nowhere = 1e30f;

    private float[] _bounds = [];
    private Collider[] _colliders = [];
    /// <summary>
    /// Colliders whose bounds are due; it may still hold some that have left the bank, which
    /// TakeBounds passes over.
    /// </summary>
    private Collider[] _moved = [];
    private int _movedCount;

    public int Layer { get; } = layer;

    public bool Solid { get; } = solid;

    public int Count { get; private set; }

    /// <summary>
    /// Rounded up: nine colliders need two blocks.
    /// </summary>
    public int BlockCount => (Count + Width - 1) / Width;

    public Collider this[int slot] => _colliders[slot];

    public Box BoundsAt(int slot)
    {
        // Slot 10 is lane 2 of block 1: its left edge lies at 32 + 2 = 34, the others at 42, 50
        // and 58.
        var at = slot / Width * BlockSize + slot % Width;
        return new(_bounds[at], _bounds[at + Width], _bounds[at + 2 * Width], _bounds[at + 3 * Width]);
    }

    public void Add(Collider collider)
    {
        if (Count == _colliders.Length)
            Grow();
        collider.Bank = this;
        collider.Slot = Count;
        _colliders[Count++] = collider;
        // The mark may come from a bank it was in before; left set, Note would not put it on this
        // bank's list.
        collider.IsNoted = false;
        Note(collider);
    }

    public void Remove(Collider collider)
    {
        var last = --Count;
        var slot = collider.Slot;
        // The last collider fills the gap, so slots change on removal and must not be kept. If its
        // bounds are still due, TakeBounds later writes them to the new slot.
        if (slot != last)
        {
            var moved = _colliders[last];
            _colliders[slot] = moved;
            moved.Slot = slot;
            CopyLane(last, slot);
        }
        _colliders[last] = null!;
        // The last block is tested whole, so the freed lane must not keep its old box.
        SetLane(last, Nowhere, Nowhere, Nowhere, Nowhere);
        collider.Bank = null;
    }

    /// <summary>Remembers that a collider's bounds must be taken anew before the next look.</summary>
    public void Note(Collider collider)
    {
        collider.IsStale = true;
        if (collider.IsNoted)
            return;

        collider.IsNoted = true;
        if (_movedCount == _moved.Length)
            Array.Resize(ref _moved, Math.Max(_movedCount * 2, Width));
        _moved[_movedCount++] = collider;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public void Refresh()
    {
        if (_movedCount > 0)
            TakeBounds();
    }

    public void Forget()
    {
        Refresh();
        // Refresh sets the count back but leaves the references, which would keep removed
        // colliders in memory.
        Array.Clear(_moved);
    }

    /// <summary>Which of the eight in a block a ray might enter, one bit each. The boxes are grown by half the mover's size.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public uint Entered(int block, in Sweep sweep)
    {
        // Read without a range check: the block must be below BlockCount.
        ref var first = ref Unsafe.Add(ref MemoryMarshal.GetArrayDataReference(_bounds), block * BlockSize);
        var halfX = Vector256.Create(sweep.Half.X);
        var halfY = Vector256.Create(sweep.Half.Y);
        var fromX = Vector256.Create(sweep.From.X);
        var fromY = Vector256.Create(sweep.From.Y);
        var perX = Vector256.Create(sweep.Per.X);
        var perY = Vector256.Create(sweep.Per.Y);
        // Distances along the ray to the edges. With From 0, Per 1 and Half 1, a box from 5 to 7
        // is entered at 4 and left at 8.
        var left = (Vector256.LoadUnsafe(ref first) - halfX - fromX) * perX;
        var bottom = (Vector256.LoadUnsafe(ref first, Width) - halfY - fromY) * perY;
        var right = (Vector256.LoadUnsafe(ref first, 2 * Width) + halfX - fromX) * perX;
        var top = (Vector256.LoadUnsafe(ref first, 3 * Width) + halfY - fromY) * perY;
        // Min and Max sort the edges for rays in either direction. The ray is inside once it has
        // entered on both axes, and zero cuts off what lies behind the start.
        var enter = Vector256.Max(Vector256.Max(Vector256.Min(left, right), Vector256.Min(bottom, top)), Vector256<float>.Zero);
        var leave = Vector256.Min(Vector256.Min(Vector256.Max(left, right), Vector256.Max(bottom, top)), Vector256.Create(sweep.Length));
        return Vector256.LessThanOrEqual(enter, leave).ExtractMostSignificantBits();
    }

    /// <summary>Which of the eight in a block overlap a box, one bit each.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public uint Overlapping(int block, in Box box)
    {
        ref var first = ref Unsafe.Add(ref MemoryMarshal.GetArrayDataReference(_bounds), block * BlockSize);
        // One separating side is enough, and boxes that merely touch count as apart.
        var apart = Vector256.GreaterThanOrEqual(Vector256.LoadUnsafe(ref first), Vector256.Create(box.Max.X))
            | Vector256.GreaterThanOrEqual(Vector256.LoadUnsafe(ref first, Width), Vector256.Create(box.Max.Y))
            | Vector256.LessThanOrEqual(Vector256.LoadUnsafe(ref first, 2 * Width), Vector256.Create(box.Min.X))
            | Vector256.LessThanOrEqual(Vector256.LoadUnsafe(ref first, 3 * Width), Vector256.Create(box.Min.Y));
        // Turning the bits around also sets the 24 above the eight lanes, so they are masked off.
        return ~apart.ExtractMostSignificantBits() & 0xffu;
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void TakeBounds()
    {
        // Taking them never moves anything, so the list stays as it is meanwhile.
        for (var i = 0; i < _movedCount; i++)
        {
            var collider = _moved[i];
            // Passes over those that left. One removed and added again stands here twice; the
            // first entry clears its mark and the second is skipped.
            if (collider.Bank != this || !collider.IsNoted)
                continue;

            collider.IsNoted = false;
            var box = collider.Bounds;
            SetLane(collider.Slot, box.Min.X, box.Min.Y, box.Max.X, box.Max.Y);
        }
        _movedCount = 0;
    }

    private void SetLane(int slot, float left, float bottom, float right, float top)
    {
        var at = slot / Width * BlockSize + slot % Width;
        var bounds = _bounds;
        bounds[at + 3 * Width] = top;
        bounds[at + 2 * Width] = right;
        bounds[at + Width] = bottom;
        bounds[at] = left;
    }

    private void CopyLane(int from, int to)
    {
        var box = BoundsAt(from);
        SetLane(to, box.Left, box.Bottom, box.Right, box.Top);
    }

    private void Grow()
    {
        // Sizes are 8, 16, 32 and so on, so the bounds make up whole blocks.
        var size = Math.Max(_colliders.Length * 2, Width);
        Array.Resize(ref _colliders, size);
        var used = _bounds.Length;
        Array.Resize(ref _bounds, size * 4);
        // New places come as zeros, which would be a box at the origin that tests could meet.
        Array.Fill(_bounds, Nowhere, used, _bounds.Length - used);
    }
}
