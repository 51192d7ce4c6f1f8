using System.Globalization;

namespace Drovane.Run.Combat;

/// <summary>Numbers as text, kept for the next hit: most hits of a room do the same damage.</summary>
internal static class NumberTexts
{
    private const int Size = 1024;

    private static readonly (int Number, string? Text)[] Known = new (int, string?)[Size];

    public static string Get(int number)
    {
        ref var known = ref Known[(uint)number % Size];
        if (known.Text is null || known.Number != number)
            known = (number, number.ToString(CultureInfo.InvariantCulture));
        return known.Text;
    }
}
