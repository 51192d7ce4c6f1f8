namespace Drovane.Engine;

internal enum Break : byte
{
    /// <summary>The line goes on.</summary>
    None,

    /// <summary>A new line may begin after it.</summary>
    After,

    /// <summary>The same, and it vanishes at the end of a line.</summary>
    Space,

    /// <summary>A new line begins.</summary>
    Line,
}

/// <summary>One letter or emoji of a text, with its width as a share of the text's size.</summary>
internal readonly record struct Letter(Face? Face, ushort Glyph, Sprite? Emoji, float Advance, Break Break, Color? Color);
