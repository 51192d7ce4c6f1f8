/*
 * Holds what a widget is told about its place and behavior, and the rectangle that layout makes of
 * it. Values that layout depends on go through Change, which ignores an equal value and otherwise
 * stores it and marks the canvas for a new layout; PlaceIn and Outer read them then. Stretch
 * writes Rect around the pivot, and Corners and Area carry it onto the canvas with the object's
 * matrix, so its size there is that of the last layout.
 */
namespace Drovane.Engine;

/// <summary>A rectangle on a canvas, placed by layout. Its object stands where its pivot is.</summary>
[Node]
public partial class Widget : Component, IFaded
{
    // Edges count from the parent's inside, sizes and offsets are canvas units.

    [Authored("Distance from the parent's left edge.")]
    public float? Left { get; set => Change(ref field, value); }

    [Authored("Distance from the parent's right edge.")]
    public float? Right { get; set => Change(ref field, value); }

    [Authored("Distance from the parent's top.")]
    public float? Top { get; set => Change(ref field, value); }

    [Authored("Distance from the parent's bottom.")]
    public float? Bottom { get; set => Change(ref field, value); }

    /// <summary>
    /// Stands in only where the direction has no size: with Width 100 and Inset 8, an open left or
    /// right edge stays open, while top and bottom get 8 if Height is null.
    /// </summary>
    [Authored("The edges not given, in directions without a size of its own.")]
    public float? Inset { get; set => Change(ref field, value); }

    /// <summary>
    /// Gives way in PlaceIn when both edges are set: in a room of 300 with Left 10 and Right 20,
    /// Span returns 270 whatever stands here.
    /// </summary>
    [Authored("Left out: between the edges, or as wide as the content.")]
    public float? Width { get; set => Change(ref field, value); }

    [Authored("Left out: between the edges, or as high as the content.")]
    public float? Height { get; set => Change(ref field, value); }

    /// <summary>
    /// PlaceIn raises the lower edge by the height it takes away, as y points up: cut from 200 to a
    /// content of 120, y grows by 80 and the top stays.
    /// </summary>
    [Authored("Between top and bottom edge, hangs from the top and is no higher than its content.")]
    public bool Fits { get; set => Change(ref field, value); }

    /// <summary>
    /// Outer asks for twice this amount: moved by 10, a centered child asks for 20 more and stays
    /// inside a parent that fits it.
    /// </summary>
    [Authored("Moves it to the right when neither left nor right edge is given.")]
    public float X { get; set => Change(ref field, value); }

    [Authored("Moves it up when neither top nor bottom is given.")]
    public float Y { get; set => Change(ref field, value); }

    [Authored("Lower left of the part of the parent that the edges count from, 0 to 1.")]
    public Vector2 AnchorMin { get; set => Change(ref field, value); }

    [Authored("Upper right of that part.")]
    public Vector2 AnchorMax { get; set => Change(ref field, value); } = Vector2.One;

    [Authored("The point it turns and scales around, 0 to 1.")]
    public Vector2 Pivot { get; set => Change(ref field, value); } = new(0.5f);

    [Authored("Its share of the room that a row or column has left.")]
    public float Grow { get; set => Change(ref field, value); }

    [Authored("Free space around it in a row, column or grid.")]
    public float Margin { get; set => Change(ref field, value); }

    [Authored("Not placed by the row, column or grid around it.")]
    public bool Free { get; set => Change(ref field, value); }

    [Authored("As a pattern of a list: has a line for itself, as a heading does.")]
    public bool FullRow { get; set => Change(ref field, value); }

    /// <summary>
    /// Only stored, unlike the values above: a fade marks no layout and leaves remembered measures
    /// valid.
    /// </summary>
    [Authored("From 0 to 1, times that of the parents.")]
    public float Alpha { get; set; } = 1f;

    [Authored("Cuts off what sticks out.")]
    public bool Clip { get; set; }

    [Authored("Whether the pointer meets it. Left out: if it is a panel or control, or a component on it hears the pointer.")]
    public bool? Touchable { get; set; }

    [Authored("Keys that come back to it find the control they left. What scrolls always does that.")]
    public bool FocusGroup { get; set; }

    [Authored("Where the left key leads from here. Left out: to what lies there.")]
    public Widget? LeftWay { get; set; }

    [Authored("Lies over the control that it is on, and wears the frame of the focus in its place.")]
    public bool WearsFocus { get; set; }

    [Authored("Shown at all: switches the object.")]
    public bool Visible
    {
        get => Object.Active;
        set => Object.Active = value;
    }

    /// <summary>Its rectangle in its own units, around its pivot.</summary>
    public Box Rect { get; private set; }

    /// <summary>The upright box around it on the canvas.</summary>
    public Box Area
    {
        get
        {
            Span<Vector2> corners = stackalloc Vector2[4];
            Corners(corners);
            // Turning can make any corner the lowest or leftmost: a square of 100 turned by 45
            // degrees gets a box about 141 wide.
            return new(Vector2.Min(Vector2.Min(corners[0], corners[1]), Vector2.Min(corners[2], corners[3])),
                Vector2.Max(Vector2.Max(corners[0], corners[1]), Vector2.Max(corners[2], corners[3])));
        }
    }

    /// <summary>Its corners on the canvas: lower left, upper left, upper right, lower right.</summary>
    public void Corners(Span<Vector2> corners)
    {
        // Rect counts from the pivot, where the object stands, so the object's matrix alone takes
        // the corners to the canvas. The span needs room for four.
        var place = Object.Matrix;
        corners[0] = Vector2.Transform(Rect.Min, place);
        corners[1] = Vector2.Transform(new(Rect.Left, Rect.Top), place);
        corners[2] = Vector2.Transform(Rect.Max, place);
        corners[3] = Vector2.Transform(new(Rect.Right, Rect.Bottom), place);
    }
}
