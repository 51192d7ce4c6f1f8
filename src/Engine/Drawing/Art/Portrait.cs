namespace Drovane.Engine;

/// <summary>Cuts the head off a figure, to be shown as an icon.</summary>
internal static class Portrait
{
    // Icons are small, so the ink of a portrait is as thick as that of a glyph of 100 units.
    private const float InkForSize = 1.3f / 100f;

    /// <summary>The head with all that it carries; all of the figure, if it has none.</summary>
    public static Artwork Of(Artwork figure)
    {
        var parts = figure.Parts.FindAll(part => part.Name == "head" || part.Parent == "head");
        if (parts.Count == 0)
            parts = figure.Parts;
        var box = ArtPen.Bounds([.. parts.SelectMany(part => part.Shapes)]);
        var head = new Artwork
        {
            Id = figure.Id,
            Corner = new(box.Left, box.Top),
            Size = new(box.Width, box.Height),
            Ink = MathF.Max(box.Width, box.Height) * InkForSize,
            Light = figure.Light,
        };
        head.Parts.AddRange(parts);
        return head;
    }
}
