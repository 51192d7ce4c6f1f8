namespace Drovane.Views;

/// <summary>Where a tooltip stands.</summary>
/// <param name="Corner">The lower left corner of its box.</param>
/// <param name="TailAt">The point of the box from which the tail grows, as shares.</param>
/// <param name="TailTurn">Degrees by which the tail, drawn pointing up, is turned.</param>
internal readonly record struct TooltipPlace(Vector2 Corner, Vector2 TailAt, float TailTurn)
{
    /// <summary>Below what it explains if there is room, else above, unless a side is asked for; and always whole on the screen.</summary>
    public static TooltipPlace Find(Box trigger, Vector2 box, float tail, UiAlignement tailSide, Vector2 screen, float margin,
        float tailMin)
    {
        var room = screen - box - new Vector2(margin);
        Vector2 Inside(float x, float y) =>
            new(Math.Clamp(x, margin, MathF.Max(margin, room.X)), Math.Clamp(y, margin, MathF.Max(margin, room.Y)));
        float Share(float at, float length) =>
            Math.Clamp(at, MathF.Min(tailMin, length / 2f), MathF.Max(length - tailMin, length / 2f)) / length;

        if (tailSide is UiAlignement.Left or UiAlignement.Right)
        {
            var isLeft = tailSide == UiAlignement.Left;
            var beside = Inside(isLeft ? trigger.Right + tail : trigger.Left - tail - box.X, trigger.Center.Y - box.Y / 2f);
            return new(beside, new(isLeft ? 0f : 1f, Share(trigger.Center.Y - beside.Y, box.Y)), isLeft ? 90f : -90f);
        }

        var isAbove = tailSide == UiAlignement.Bottom || (tailSide != UiAlignement.Top && trigger.Bottom - tail - box.Y < margin);
        var corner = Inside(trigger.Center.X - box.X / 2f, isAbove ? trigger.Top + tail : trigger.Bottom - tail - box.Y);
        return new(corner, new(Share(trigger.Center.X - corner.X, box.X), isAbove ? 0f : 1f), isAbove ? 180f : 0f);
    }
}
