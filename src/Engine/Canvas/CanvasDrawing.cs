namespace Drovane.Engine;

/// <summary>What widgets hand down to those on top of them.</summary>
/// <param name="View">From the world of the objects to the canvas.</param>
/// <param name="Clip">Where anything can be seen.</param>
/// <param name="Culls">The next ones are many, and most lie outside.</param>
internal readonly record struct Brush(Matrix3x2 View, Color Color, Box Clip, bool Culls);

/// <summary>Draws widgets in the order of the tree: parents first, later children on top.</summary>
internal static class CanvasDrawing
{
    // Outlines, badges and shadows stick out of their cell.
    private const float Spill = 120f;

    /// <summary>Canvas units between the focused control and the frame around it.</summary>
    private const float FocusDistance = 10f;

    private static readonly Box Everything = new(new(float.NegativeInfinity), new(float.PositiveInfinity));

    public static void Draw(Painter painter, Canvas canvas, in Matrix3x2 view) =>
        Draw(painter, canvas.Object, new(view, Color.White, Everything, false));

    private static void Draw(Painter painter, SceneObject o, in Brush above)
    {
        if (!o.Active || !o.IsAlive)
            return;
        if (o.Widget is null)
            Stage.DrawOnCanvas(o, painter, above.Color.A, above.View);
        if (o.Widget is not { IsHidden: false, Alpha: > 0f } widget)
            return;

        var brush = above with { Color = above.Color.Faded(widget.Alpha), Culls = widget.CullsChildren };
        if (widget.Swell != 1f)
            brush = brush with { View = Matrix3x2.CreateScale(widget.Swell, o.ToWorld(widget.Rect.Center)) * brush.View };
        var place = o.Matrix * brush.View;
        if (above.Culls && !widget.Bounds(place).Grown(Spill).Meets(brush.Clip))
            return;

        if (widget.Enabled)
            widget.Paint(painter, place, new Tint(brush.Color, Palette: o.ShownPalette));
        // What hangs over the edge, such as the key that presses it, stays readable.
        if (Ui.ShowsFocus && Ui.Selected == widget)
            DrawFocus(painter, widget.Rect.Grown(FocusDistance), place, brush);
        if (o.ChildList.Count > 0)
            DrawChildren(painter, o, widget, place, brush);
        if (widget.WearsFocus && Ui.ShowsFocus && Ui.Selected?.Object == o.Parent)
            DrawFocus(painter, widget.Rect, place, brush);
        widget.PaintOver(painter, place, new Tint(brush.Color));
    }

    private static void DrawFocus(Painter painter, Box frame, in Matrix3x2 place, in Brush brush) =>
        Assets.Get<Look>("Focus")?.Paint(painter, frame, place, new Tint(brush.Color), LookState.Normal);

    private static void DrawChildren(Painter painter, SceneObject o, Widget widget, in Matrix3x2 place, in Brush above)
    {
        var brush = widget.Inner(above);
        if (widget.Clip)
        {
            var clip = widget.Bounds(place);
            painter.PushClip(clip);
            brush = brush with { Clip = new(Vector2.Max(clip.Min, brush.Clip.Min), Vector2.Min(clip.Max, brush.Clip.Max)) };
        }
        for (var i = 0; i < o.ChildList.Count; i++)
            Draw(painter, o.ChildList[i], brush);
        if (widget.Clip)
            painter.PopClip();
    }
}
