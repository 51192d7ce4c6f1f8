namespace Drovane.Engine;

/// <summary>The screen as a hand finds it: what answers to the pointer, and where. For tests and automatic players.</summary>
public static class Reach
{
    private static readonly Vector2[] Spots =
        [new(0.5f, 0.5f), new(0.15f, 0.5f), new(0.85f, 0.5f), new(0.5f, 0.15f), new(0.5f, 0.85f), new(0.02f, 0.02f), new(0.98f, 0.98f)];

    /// <summary>Everything shown that answers to a press, switched off or not, the topmost canvas first. It may be covered.</summary>
    public static List<Widget> Controls() => Shown(Answers);

    /// <summary>The widgets shown that pass the test, the topmost canvas first.</summary>
    public static List<Widget> Shown(Func<Widget, bool> test)
    {
        List<Widget> found = [];
        foreach (var canvas in Ui.TopDown())
            Collect(canvas.Object, test, found);
        return found;
    }

    /// <summary>A place at which a press meets the widget; null while it is covered, cut off or beyond the screen.</summary>
    public static Vector2? PointOn(Widget widget)
    {
        var area = widget.Area;
        var screen = new Box(Vector2.Zero, Screen.CanvasSize);
        foreach (var spot in Spots)
        {
            var point = area.Min + area.Size * spot;
            if (screen.Holds(point) && Ui.Hit(point) is { } hit && IsMeant(widget, hit.Object))
                return point;
        }
        return null;
    }

    /// <summary>The topmost widget there that a press would meet.</summary>
    public static Widget? At(Vector2 point) => Ui.Hit(point);

    /// <summary>Whether a list is longer than its window.</summary>
    public static bool CanScroll(Scroll list) => list.Takes(PointerStep.Scroll);

    /// <summary>Where and which way to turn the wheel so that the widget comes into view; null if no list hides it.</summary>
    public static (Vector2 At, float Turn)? WheelTowards(Widget widget)
    {
        for (var list = widget.Object.Parent?.GetAbove<Scroll>(); list is not null; list = list.Object.Parent?.GetAbove<Scroll>())
        {
            var way = widget.Area.Center - list.Area.Nearest(widget.Area.Center);
            var ahead = list.Across ? way.X : -way.Y;
            if (ahead != 0f && CanScroll(list) && PointOn(list) is { } at)
                return (at, -MathF.Sign(ahead));
        }
        return null;
    }

    private static bool Answers(Widget widget) =>
        widget.IsControl || Ui.Hears(widget.Object, PointerStep.Click) || Ui.Hears(widget.Object, PointerStep.Down);

    // A list is met wherever its content is; a control only where no other one lies on it.
    private static bool IsMeant(Widget widget, SceneObject hit) =>
        hit == widget.Object
        || (widget is Scroll && hit.IsBelow(widget.Object))
        || Ui.Hearer(hit, PointerStep.Click) == widget.Object
        || Ui.Hearer(hit, PointerStep.Down) == widget.Object;

    private static void Collect(SceneObject o, Func<Widget, bool> test, List<Widget> found)
    {
        if (!o.Active || !o.IsAlive || o.Widget is not { IsHidden: false, Alpha: > 0f } widget)
            return;

        if (test(widget))
            found.Add(widget);
        foreach (var child in o.ChildList)
            Collect(child, test, found);
    }
}
