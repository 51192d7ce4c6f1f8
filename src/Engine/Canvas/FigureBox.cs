namespace Drovane.Engine;

/// <summary>Makes the figure on it as large as fits into its rectangle.</summary>
public sealed class FigureBox : Widget
{
    private const float CanvasPerDrawing = View.UnitsPerCell / Figure.UnitsPerCell;

    private Figure? _figure;
    private Sprite? _fitted;

    [Authored("Where it stands when there is room left.")]
    public Align Align { get; set => Change(ref field, value); } = Align.Bottom;

    [Authored("The largest scale: keeps small ones smaller than large ones.")]
    public float MostScale { get; set => Change(ref field, value); } = 8f;

    protected override void OnLateUpdate(float seconds)
    {
        if (_figure?.Art != _fitted)
            MarkLayout();
    }

    internal override void ArrangeChildren()
    {
        base.ArrangeChildren();
        _figure = _figure.OrNull() ?? GetBelow<Figure>();
        _fitted = _figure?.Art;
        if (_figure is null || _fitted is not { Size: { X: > 0f, Y: > 0f } })
            return;

        var size = _fitted.Size * CanvasPerDrawing;
        var scale = MathF.Min(MostScale, MathF.Min(Rect.Width / size.X, Rect.Height / size.Y));
        var corner = Rect.Min + (Rect.Size - size * scale) * Align.Share();
        _figure.Object.LocalScale = new(scale);
        _figure.Object.LocalPosition = corner + new Vector2(size.X / 2f, Figure.GroundHeight * CanvasPerDrawing) * scale;
    }
}
