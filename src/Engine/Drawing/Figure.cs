namespace Drovane.Engine;

/// <summary>A drawing whose parts move. Its origin is the point between the feet.</summary>
// Created before those who look for its animator.
[Order(-1000)]
public sealed class Figure : Drawable, IPictured
{
    /// <summary>Units of the file for one world unit: figures are drawn at double size.</summary>
    internal const float UnitsPerCell = 120f;

    /// <summary>The ground lies this far above the lower edge of every figure's drawing.</summary>
    internal const float GroundHeight = 10f;

    private readonly List<FigurePart> _parts = [];
    private Sprite? _built;
    private Animator? _animator;

    [Authored("The drawing with its parts.", Required = true)] public Sprite? Art { get; set; }

    [Authored("A drawing whose parts are worn on those of the same names: clothes that fit everybody.")]
    public Sprite? Worn
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            Dress();
        }
    }

    [Authored("Which clips it plays when.")]
    public AnimatorStates? Animator
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            if (WasCreated)
                Animate();
        }
    }

    /// <summary>All parts, back to front. The first one is "root": it carries the others.</summary>
    public IReadOnlyList<FigurePart> Parts => PartList;

    Sprite? IPictured.Sprite
    {
        get => Art;
        set => Art = value;
    }

    private List<FigurePart> PartList
    {
        get
        {
            if (_built != Art)
                Build();
            return _parts;
        }
    }

    internal Matrix3x2 DrawingToWorld => DrawingToObject * Object.Matrix;

    internal Matrix3x2 DrawingToObject => Matrix3x2.CreateScale((FlipX ? -1f : 1f) / UnitsPerCell, 1f / UnitsPerCell);

    internal override bool FadesAsWhole => true;

    /// <summary>A part by its name, or null if this figure has none of that name.</summary>
    public FigurePart? Part(string name)
    {
        foreach (var part in PartList)
            if (string.Equals(part.Name, name, StringComparison.OrdinalIgnoreCase))
                return part;

        return null;
    }

    // First the ink of all parts, then their bodies: so one thick line surrounds the whole figure.
    internal override void Draw(Painter painter, in View view)
    {
        if (Art is null)
            return;

        var place = DrawingToWorld * view.FromWorld;
        var tint = Tint;
        var ink = tint.Flash.A >= 1f ? tint.Flash : Color.Ink;
        DrawInk(painter, place, ink.WithAlpha(tint.Color.A), 0f);
        foreach (var part in PartList)
            part.DrawBody(painter, place, tint);
    }

    internal override void DrawOutline(Painter painter, in View view)
    {
        if (Art is not null)
            DrawInk(painter, DrawingToWorld * view.FromWorld, OutlineColor.Faded(Color.A), OutlineWidth * UnitsPerCell / View.UnitsPerCell);
    }

    internal override void Prepare(Painter painter, in View view)
    {
        base.Prepare(painter, view);
        var place = DrawingToWorld * view.FromWorld;
        foreach (var part in PartList)
            part.PrepareOtherFace(place, Tint);
    }

    private void DrawInk(Painter painter, in Matrix3x2 place, in Color color, float grown)
    {
        foreach (var part in PartList)
            if (grown == 0f || !part.NoOutline)
                part.DrawInk(painter, place, color, grown);
    }

    protected override void OnCreated() => Animate();

    private void Animate()
    {
        if (Animator is null)
            return;

        if (_animator is null)
            _animator = Object.Add(new Animator { States = Animator });
        else
            _animator.Use(Animator);
    }

    private void Build()
    {
        _built = Art;
        _parts.Clear();
        if (Art is null)
            return;

        _parts.Add(new FigurePart(this, Art, null));
        foreach (var part in Art.Art.Parts)
            _parts.Add(new FigurePart(this, Art, part));
        foreach (var part in _parts)
            part.Join(_parts);
        Dress();
    }

    private void Dress()
    {
        foreach (var part in _parts)
            part.Worn = Worn?.Part(part.Name);
    }
}
