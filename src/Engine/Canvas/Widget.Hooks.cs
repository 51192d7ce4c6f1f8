namespace Drovane.Engine;

// What the kinds of widgets do differently.
public partial class Widget
{
    /// <summary>The pointer meets it unless <see cref="Touchable"/> says otherwise.</summary>
    internal virtual bool IsSolid => false;

    /// <summary>Has something of its own there, above all that lies on it.</summary>
    internal virtual bool Catches(Vector2 point) => false;

    /// <summary>Can be selected and pressed by keys.</summary>
    internal virtual bool IsControl => false;

    /// <summary>Only those of its children that lie in view are drawn.</summary>
    internal virtual bool CullsChildren => false;

    /// <summary>Drawn that much larger than it is laid out, with all on it.</summary>
    internal virtual float Swell => 1f;

    /// <summary>Gives up room when a row or column is too short for its children.</summary>
    internal virtual bool CanShrink(bool across) => false;

    /// <summary>In a focus group: the control that was selected last.</summary>
    public Widget? LastFocus { get; set; }

    /// <summary>Draws what lies on top of its children.</summary>
    internal virtual void PaintOver(Painter painter, in Matrix3x2 place, in Tint tint) { }

    /// <summary>Draws what belongs to the widget itself, below its children.</summary>
    internal virtual void Paint(Painter painter, in Matrix3x2 place, in Tint tint) { }

    /// <summary>How its children are drawn.</summary>
    internal virtual Brush Inner(in Brush brush) => brush;

    /// <summary>Whether it hears this step itself, besides the components on its object.</summary>
    internal virtual bool Takes(PointerStep step) => false;

    internal virtual void Hear(PointerStep step, PointerEvent e) { }

    /// <summary>The upright box around it, drawn at a place.</summary>
    internal Box Bounds(in Matrix3x2 place)
    {
        if (place is { M12: 0f, M21: 0f, M11: > 0f, M22: > 0f })
            return new(Vector2.Transform(Rect.Min, place), Vector2.Transform(Rect.Max, place));

        return Box.Empty
            .With(Vector2.Transform(Rect.Min, place)).With(Vector2.Transform(new(Rect.Left, Rect.Top), place))
            .With(Vector2.Transform(Rect.Max, place)).With(Vector2.Transform(new(Rect.Right, Rect.Bottom), place));
    }

    /// <summary>Whether a point of the canvas lies in it.</summary>
    internal bool Covers(Vector2 point) => Rect.Holds(Object.ToLocal(point));

    internal bool MeetsPointer => Touchable ?? (IsSolid || HearsPointer);

    private bool HearsPointer
    {
        get
        {
            foreach (var component in Object.Components)
                if (component.Type.PointerSteps != 0)
                    return true;

            return false;
        }
    }
}
