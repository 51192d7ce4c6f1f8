namespace Drovane.Engine;

internal enum PrintKind
{
    /// <summary>All parts with ink and finish, cut to what is visible.</summary>
    Whole,

    /// <summary>Exactly the rectangle of the drawing in one piece, for frames and tiles.</summary>
    Exact,

    /// <summary>Exactly the rectangle of the drawing, stretched over all that is seen.</summary>
    Cover,

    /// <summary>One part without its outer ink.</summary>
    Body,

    /// <summary>A white silhouette, grown by the ink: tinted when drawn.</summary>
    Ink,
}

/// <summary>Which picture of a drawing is wanted.</summary>
/// <param name="Detail">Pixels for one unit of the file.</param>
/// <param name="Grown">How much wider than the ink a silhouette is.</param>
/// <param name="OtherFace">With the second of its two faces.</param>
internal readonly record struct PrintKey(PrintKind Kind, float Detail, Palette? Palette = null, bool Grey = false, float Grown = 0f,
    bool OtherFace = false);
