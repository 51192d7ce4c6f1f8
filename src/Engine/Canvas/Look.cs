/*
 * Describes the sprite, colours, swatches and sounds of a panel or control, and draws it for a
 * given state. Paint combines the caller's tint with the look's own and then chooses between a
 * plain quad, a whole picture and a sliced frame.
 */
namespace Drovane.Engine;

/// <summary>How a panel or control is drawn in each of its states. Palettes not given are those of the normal state.</summary>
public sealed class Look : Definition
{
    [Authored("The frame to stretch. Left out: a plain colour.")] public Sprite? Sprite { get; init; }
    [Authored("Tints the frame, or fills the rectangle.")] public Color Color { get; init; } = Color.White;
    [Authored("Swatches of the normal state.")] public string? Palette { get; init; }
    [Authored("Swatches under the pointer.")] public string? Hover { get; init; }
    [Authored("Swatches while it is pressed.")] public string? Pressed { get; init; }
    [Authored("Swatches of a toggle that is on.")] public string? On { get; init; }
    [Authored("Swatches when it cannot be pressed.")] public string? Off { get; init; }
    [Authored("Tints what stands on it when it cannot be pressed.")] public Color OffContent { get; init; } = Color.FromHex(0xc3bdd6);
    [Authored("How far it goes down while it is pressed.")] public float Sink { get; init; }
    [Authored("The size of a button under the pointer or the key focus, with all on it.")] public float HoverScale { get; init; } = 1f;
    [Authored("A height from which the borders are as large as drawn; below they shrink with it.")] public float FullHeight { get; init; }

    [Authored("Heard when it is pressed.")] public string? Sound { get; init; }
    [Authored("Heard when it is pressed though it can't be.")] public string? OffSound { get; init; }

    /// <summary>
    /// A state without swatches falls back to Palette, which may be null too; Paint then keeps the
    /// palette of the incoming tint.
    /// </summary>
    internal string? PaletteFor(LookState state) => state switch
    {
        LookState.Hover => Hover ?? Palette,
        LookState.Pressed => Pressed ?? Palette,
        LookState.On => On ?? Palette,
        LookState.Off => Off ?? Palette,
        _ => Palette,
    };

    internal void Paint(Painter painter, Box rect, in Matrix3x2 place, in Tint tint, LookState state)
    {
        var colored = tint with { Color = tint.Color * Color, Palette = Palettes.Find(PaletteFor(state)) ?? tint.Palette };
        // Only the upper edge comes down, so the shape gets shorter while its bottom stays.
        // Panel.Inner moves the content by the same Sink.
        if (state == LookState.Pressed)
            rect = rect with { Max = rect.Max - new Vector2(0f, Sink) };
        // The frame's border scale never exceeds 1: a height of 30 with a FullHeight of 60 gives
        // 0.5, and a FullHeight of 0 turns shrinking off.
        if (Sprite is null)
            painter.Quad(Atlas.White, rect, place, colored.Color, colored.Flash, colored.Blend);
        else if (Sprite.Slice is null)
            painter.Picture(Sprite, rect, place, colored);
        else
            painter.Frame(Sprite, rect, place, colored, FullHeight > 0f ? MathF.Min(1f, rect.Height / FullHeight) : 1f);
    }
}

internal enum LookState
{
    Normal,
    Hover,
    Pressed,
    On,
    Off,
}
