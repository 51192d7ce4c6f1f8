namespace Drovane.Foundation;

/// <summary>Numbers as players read them: digits are grouped from 10000 on.</summary>
public static class NumberExtensions
{
    private const int GroupedFrom = 10_000;

    public static string FormatN0(this int number) => FormatN0((long)number);

    public static string FormatN0(this long number) => number.ToString(number < GroupedFrom ? "D" : "N0");

    public static string FormatN(this float number) => number < GroupedFrom ? number.ToString() : number.ToString("N2");
}
