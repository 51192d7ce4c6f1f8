namespace Drovane.Foundation;

/// <summary>Turns a text into the same number on every machine and at every start, which the runtime's own hash doesn't.</summary>
public static class StableHash
{
    private const uint Start = 2166136261;
    private const uint Factor = 16777619;

    public static uint Of(string text)
    {
        var hash = Start;
        foreach (var letter in text)
            hash = (hash ^ letter) * Factor;
        return hash;
    }
}
