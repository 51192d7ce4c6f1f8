namespace Drovane.Engine;

/// <summary>A rectangle on a canvas, placed by layout. Its object stands where its pivot is.</summary>
[Node]
public partial class Widget : Component
{
    // Edges count from the parent's inside, sizes and offsets are canvas units.

    [Authored("Distance from the parent's left edge.")] public float? Left { get; set; }
    [Authored("Distance from the parent's right edge.")] public float? Right { get; set; }
    [Authored("Distance from the parent's top.")] public float? Top { get; set; }
    [Authored("Distance from the parent's bottom.")] public float? Bottom { get; set; }
    [Authored("The edges not given, in directions without a size of its own.")] public float? Inset { get; set; }
    [Authored("Left out: between the edges, or as wide as the content.")] public float? Width { get; set; }
    [Authored("Left out: between the edges, or as high as the content.")] public float? Height { get; set; }
    [Authored("Moves it to the right when neither left nor right edge is given.")] public float X { get; set; }
    [Authored("Moves it up when neither top nor bottom is given.")] public float Y { get; set; }
    [Authored("Lower left of the part of the parent that the edges count from, 0 to 1.")] public Vector2 AnchorMin { get; set; }
    [Authored("Upper right of that part.")] public Vector2 AnchorMax { get; set; } = Vector2.One;
    [Authored("The point it turns and scales around, 0 to 1.")] public Vector2 Pivot { get; set; } = new(0.5f);

    [Authored("Its share of the room that a row or column has left.")] public float Grow { get; set; }
    [Authored("Free space around it in a row, column or grid.")] public float Margin { get; set; }
    [Authored("Not placed by the row, column or grid around it.")] public bool Free { get; set; }

    [Authored("From 0 to 1, times that of the parents.")] public float Alpha { get; set; } = 1f;
    [Authored("Cuts off what sticks out.")] public bool Clip { get; set; }
    [Authored("Whether the pointer meets it. Left out: if it is a panel or control, or a component on it hears the pointer.")]
    public bool? Touchable { get; set; }

    /// <summary>Switches the object on and off.</summary>
    [Authored("Shown at all.")]
    public bool Visible
    {
        get => Object.Active;
        set => Object.Active = value;
    }

    /// <summary>How far it was moved by hand from its place in the layout.</summary>
    public Vector2 Shift { get; set; }

    /// <summary>Its rectangle in its own units, around its pivot.</summary>
    public Box Rect { get; private set; }

    /// <summary>The upright box around it on the canvas.</summary>
    public Box Area => Box.Empty;

    /// <summary>The canvas it stands on.</summary>
    public Canvas? Canvas => null;

    /// <summary>Its corners on the canvas: lower left, upper left, upper right, lower right.</summary>
    public void Corners(Span<Vector2> corners) { }

    /// <summary>The size its content asks for when that much width is free.</summary>
    public virtual Vector2 Measure(float width = float.PositiveInfinity) => default;

    /// <summary>Asks for a new layout before the next drawing.</summary>
    public void MarkLayout() { }

    /// <summary>Someone moved the object by hand: layouts keep that.</summary>
    internal void ShiftBy(Vector2 by) { }
}
