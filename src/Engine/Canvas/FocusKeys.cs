namespace Drovane.Engine;

/// <summary>Arrow keys, stick and Enter: they move the selection from control to control and press them.</summary>
internal sealed class FocusKeys
{
    private const float RepeatAfter = 0.4f;
    private const float RepeatEvery = 0.11f;

    private static readonly (Vector2 Way, Key[] Keys)[] Ways =
    [
        (new(-1f, 0f), [Key.Left, Key.ButtonLeft, Key.StickLeft]),
        (new(1f, 0f), [Key.Right, Key.ButtonRight, Key.StickRight]),
        (new(0f, 1f), [Key.Up, Key.ButtonUp, Key.StickUp]),
        (new(0f, -1f), [Key.Down, Key.ButtonDown, Key.StickDown]),
    ];

    private readonly List<Widget> _controls = [];
    private float _untilNext = float.PositiveInfinity;

    public void Step()
    {
        if (Ui.Selected is TextInput { Object.ActiveInScene: true } text && text.Edit())
            return;

        if (Input.WentDown(Key.Enter) || Input.WentDown(Key.ButtonA))
            Press();
        foreach (var (way, keys) in Ways)
            if (IsDue(keys))
                Move(way);
    }

    private static void Press()
    {
        if (Ui.Selected is { Object.ActiveInScene: true } selected && CanReach(selected))
            Ui.Press(selected);
    }

    // Held keys repeat, as they do when typing; but not the one with which the hero ran into a screen.
    private bool IsDue(Key[] keys)
    {
        foreach (var key in keys)
        {
            if (Input.WentDown(key))
            {
                _untilNext = Ui.Selected is { Object.ActiveInScene: true } ? RepeatAfter : float.PositiveInfinity;
                return true;
            }
            if (Input.IsDown(key) && (_untilNext -= Time.RealDelta) <= 0f)
            {
                _untilNext += RepeatEvery;
                return true;
            }
        }
        return false;
    }

    private void Move(Vector2 way)
    {
        if (Ui.Selected is Slider slider && slider.Nudge(way))
            return;

        _controls.Clear();
        Ui.CollectControls(_controls);
        _controls.RemoveAll(static c => !CanReach(c));
        if (Nearest(way) is not { } next)
            return;

        Ui.Selected = next;
        if (next.Object.Parent?.GetAbove<Scroll>() is { } scroll)
            scroll.ShowWhole(next);
    }

    // Straight ahead counts more than near: what lies beside the way is twice as far.
    private Widget? Nearest(Vector2 way)
    {
        var from = Ui.Selected is { Object.ActiveInScene: true } selected && _controls.Contains(selected) ? selected.Area : (Box?)null;
        if (from is null)
            return _controls.MinBy(static c => Vector2.Distance(c.Area.Center, Screen.CanvasSize / 2f));

        var side = new Vector2(MathF.Abs(way.Y), MathF.Abs(way.X));
        Widget? best = null;
        var least = float.PositiveInfinity;
        foreach (var control in _controls)
        {
            var gap = control.Area.Center - from.Value.Center;
            if (control == Ui.Selected || Vector2.Dot(gap, way) <= 1f || RunsAlongside(control.Area, from.Value, way))
                continue;

            var ahead = MathF.Max(0f, Vector2.Dot(gap, way) - Vector2.Dot(control.Area.Size + from.Value.Size, Vector2.Abs(way)) / 2f);
            var beside = MathF.Max(0f, MathF.Abs(Vector2.Dot(gap, side)) - Vector2.Dot(control.Area.Size + from.Value.Size, side) / 4f);
            var distance = ahead + 2f * beside;
            if (distance < least)
                (best, least) = (control, distance);
        }
        return best;
    }

    // A wide button under a small one is below it, wherever its middle may be.
    private static bool RunsAlongside(in Box other, in Box from, Vector2 way) =>
        !other.Meets(from) && Vector2.Dot(other.Center - from.Center, way) <= Vector2.Dot(other.Size - from.Size, Vector2.Abs(way)) / 2f + 1f;

    // What a popup covers cannot be reached; what only lies outside its list can.
    private static bool CanReach(Widget control)
    {
        if (control.Canvas is not { TakesKeys: true })
            return false;

        var centre = control.Area.Center;
        for (var scroll = control.Object.Parent?.GetAbove<Scroll>(); scroll is not null; scroll = scroll.Object.Parent?.GetAbove<Scroll>())
            centre = scroll.Area.Nearest(centre);
        if (Ui.Hit(centre) is not { } hit)
            return false;

        return hit == control || hit.Object.IsBelow(control.Object) || control.Object.IsBelow(hit.Object)
            || (hit.Object.GetAbove<Scroll>() is { } list && control.Object.IsBelow(list.Object));
    }
}
