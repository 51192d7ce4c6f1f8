namespace Drovane.Engine;

internal enum ArtForm
{
    Path,
    Ellipse,
    Rect,
    Polygon,
}

/// <summary>One shape of a drawing, still as numbers: making it visible is the baker's work.</summary>
/// <param name="Path">The commands of a path.</param>
/// <param name="Numbers">Centre and radii, corner and size, or points.</param>
internal sealed record ArtShape(ArtForm Form, string Path, float[] Numbers, ArtPaint Paint);
