namespace Drovane.Engine;

/// <summary>Small pictures within a text, found as the sprites "Emoji/1f600" and so on.</summary>
internal static class Emoji
{
    // Below are the letters of all scripts.
    private const int First = 0x2190;

    private static readonly Dictionary<int, Sprite?> Found = [];

    public static Sprite? For(int rune)
    {
        if (rune < First)
            return null;

        if (!Found.TryGetValue(rune, out var sprite))
            Found[rune] = sprite = Assets.Get<Sprite>($"Emoji/{rune:x}");
        return sprite;
    }
}
