namespace Drovane.Engine;

/// <summary>Something seen in the room. On screen it is ordered by Sort, Order, Depth and its place in the tree.</summary>
[Node]
public abstract class Drawable : Component, ITinted, IContentChecked
{
    [Authored("Multiplies the colours; its alpha fades the drawing.")] public Color Color { get; set; } = Color.White;
    [Authored("Whether it is drawn at all.")] public bool Visible { get; set; } = true;
    [Authored("Mirrored left to right.")] public bool FlipX { get; set; }
    [Authored("The group it is drawn with, from content/sorting.xml.")] public string Sort { get; set; } = "";
    [Authored("Higher is further in front, within its group.")] public int Order { get; set; }
    [Authored("How it mixes with what lies behind.")] public Blend Blend { get; set; }
    [Authored("Towards this colour by its alpha; alpha 1 gives a silhouette.")] public Color Flash { get; set; }
    [Authored("A line around the whole drawing.")] public Color Outline { get; set; }
    [Authored("Width of that line in canvas units.")] public float OutlineWidth { get; set; } = 2f;
    [Authored("Draws the line at this Order instead, so that drawings next to each other share one.")]
    public int? OutlineOrder { get; set; }
    [Authored("Without colour.")] public bool Grey { get; set; }
    [Authored("A named bundle of such values, in place of those above.")] public Paint? Paint { get; set; }

    /// <summary>Its place in the order of drawing, kept from picture to picture.</summary>
    internal StageEntry? Entry { get; set; }

    /// <summary>The same for an outline that is drawn apart.</summary>
    internal StageEntry? OutlineEntry { get; set; }

    internal Color OutlineColor => Paint?.Outline ?? Outline;

    internal Tint Tint => new(
        Dyed(Paint?.Color is { } color ? color * Color : Color),
        Paint?.Flash ?? Flash,
        Paint?.Blend ?? Blend,
        Paint?.Palette is { } palette ? Palettes.Find(palette) : Object.ShownPalette,
        Paint?.Grey ?? Grey);

    internal Color Dyed(Color color) => Object.ShownPalette?.Dye?.ReplaceHue(color) ?? color;

    // Enemies, shots and effects are created long before they are shown: time enough to bake them.
    protected override void OnCreated() => Stage.Expect(this);

    /// <summary>Put together from pieces that overlap.</summary>
    internal virtual bool FadesAsWhole => false;

    protected override void OnEnabled() => Stage.Add(this);

    protected override void OnDisabled() => Stage.Remove(this);

    public virtual IEnumerable<string> FindFaults()
    {
        if (Sort.Length > 0 && !Sorting.Has(Sort))
            yield return $"sorting.xml has no group '{Sort}'";
        if (Paint?.Palette is { } palette && !Palettes.Has(palette))
            yield return $"no palette is named '{palette}'";
    }

    /// <summary>Draws it; nothing may change by that, since a picture may be drawn twice.</summary>
    internal abstract void Draw(Painter painter, in View view);

    internal virtual void DrawOutline(Painter painter, in View view) { }

    /// <summary>Asks for all pictures that it will need.</summary>
    internal virtual void Prepare(Painter painter, in View view) => Draw(painter, view);
}
