/*
 * Keeps components sorted by a number made of order and age, and calls one delegate on them in
 * that sequence. Add and Remove find their place by binary search, and Run walks the array with
 * its cursor in a field, so components may join or leave in the middle of a pass. Removal leaves a
 * hole, which Add can fill again and Run closes before a pass once there are many.
 */
using System.Runtime.CompilerServices;

namespace Drovane.Engine;

/// <summary>Components that want one kind of per-frame step, by order number, then age.</summary>
internal sealed class StepList(string name, Action<Component, float> call)
{
    /// <summary>
    /// Leaves 44 bits for the age; a larger age would spill into the order and break the sorting.
    /// </summary>
    private const int OrderShift = 44;

    private long[] _keys = new long[256];
    private Component?[] _components = new Component?[256];
    private int _count;
    private int _holes;
    private int _cursor = -1;

    public int Count => _count - _holes;

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public void Add(Component component)
    {
        var key = Key(component);
        var index = _keys.AsSpan(0, _count).BinarySearch(key);
        // The key is known: the component returns to its own hole, or is still there and the count
        // stays as it is.
        if (index >= 0)
        {
            if (_components[index] is null)
                _holes--;
            _components[index] = component;
            return;
        }

        index = ~index;
        if (_count == _keys.Length)
        {
            Array.Resize(ref _keys, _count * 2);
            Array.Resize(ref _components, _count * 2);
        }
        Array.Copy(_keys, index, _keys, index + 1, _count - index);
        Array.Copy(_components, index, _components, index + 1, _count - index);
        _keys[index] = key;
        _components[index] = component;
        _count++;
        // With the cursor at 3 and an insert at 2, the running component moves to 4, and so does
        // the cursor; otherwise it would be called twice.
        if (index <= _cursor)
            _cursor++;
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public void Remove(Component component)
    {
        var index = _keys.AsSpan(0, _count).BinarySearch(Key(component));
        if (index < 0 || _components[index] is null)
            return;

        // The key stays, so the search still works and no index shifts under a running pass.
        _components[index] = null;
        _holes++;
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public void Run(float seconds)
    {
        // Done before the cursor starts, because it moves entries: 300 places are closed up from
        // 76 holes on.
        if (_holes > 64 && _holes > _count / 4)
            Compact();

        for (_cursor = 0; _cursor < _count; _cursor++)
        {
            var component = _components[_cursor];
            if (component is null)
                continue;

            try
            {
                call(component, seconds);
            }
            catch (Exception error)
            {
                Life.Report(component, name, error);
            }
        }
        _cursor = -1;
    }

    // The order in the high bits, shifted to be positive, and the age in the low ones.
    private static long Key(Component component) => (component.Type.Order + 100_000L << OrderShift) + component.Age;

    private void Compact()
    {
        var to = 0;
        for (var from = 0; from < _count; from++)
        {
            if (_components[from] is not { } component)
                continue;

            _keys[to] = _keys[from];
            _components[to++] = component;
        }
        Array.Clear(_components, to, _count - to);
        _count = to;
        _holes = 0;
    }
}
