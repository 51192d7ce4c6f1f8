/*
 * Draws a Look across the widget's rectangle in the state that a subclass may override, and adapts
 * the brush for its content to that state.
 */
namespace Drovane.Engine;

/// <summary>A rectangle with a look: nine pieces that stretch with it.</summary>
public class Panel : Widget, ITinted
{
    [Authored("Drawn in the form that fits its state.")]
    public Look? Look { get; set; }

    [Authored("Tints the look.")]
    public Color Color { get; set; } = Color.White;

    internal override bool IsSolid => true;

    internal virtual LookState State => LookState.Normal;

    internal override void Paint(Painter painter, in Matrix3x2 place, in Tint tint) =>
        Look?.Paint(painter, Rect, place, tint with { Color = tint.Color * Color }, State);

    /// <summary>
    /// Pressed content goes down with the sunken upper edge, and content that is off is tinted;
    /// without a look nothing changes.
    /// </summary>
    internal override Brush Inner(in Brush brush) => Look is null ? brush : State switch
    {
        LookState.Pressed when Look.Sink > 0f => brush with { View = brush.View * Matrix3x2.CreateTranslation(0f, -Look.Sink) },
        LookState.Off => brush with { Color = brush.Color * Look.OffContent },
        _ => brush,
    };
}
