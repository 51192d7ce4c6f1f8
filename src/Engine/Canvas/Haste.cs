namespace Drovane.Engine;

/// <summary>
/// A press that would pay must be meant. Whoever presses on and on, through rewards and bills, soon has a price under the key: it waits
/// until he has paused or gone to it himself. Levels may be hammered up all the same, but gems go once.
/// </summary>
internal static class Haste
{
    private const double Pause = 0.5d;

    private static double _pressedAt = double.NegativeInfinity;
    private static bool _isHasty;
    private static bool _isPointed;
    private static Button? _last;
    private static Button? _before;

    /// <summary>The player presses something, wherever that leads.</summary>
    public static void Press(bool isPointed)
    {
        _isHasty = isPointed == _isPointed && Time.Real - _pressedAt < Pause;
        (_pressedAt, _isPointed) = (Time.Real, isPointed);
        (_before, _last) = (_last, null);
    }

    /// <summary>The player has gone to another control himself, or nothing was pressed yet.</summary>
    public static void End() => _pressedAt = double.NegativeInfinity;

    /// <summary>Whether the press that has reached this button counts. One by code always does.</summary>
    public static bool Allows(Button button)
    {
        var isSame = button == _before;
        var isMeant = !_isHasty || !button.Spends || Time.Real > _pressedAt || (isSame ? !button.SpendsDearly : _isPointed);
        if (isMeant || isSame)
            _last = button;
        return isMeant;
    }
}
