namespace Drovane.Views;

/// <summary>Comparisons for markup: <c>{Count | Bigger 3}</c>.</summary>
public static class ConditionConverters
{
    [Converter] public static bool Bigger(long compareTo, int value) => value > compareTo;

    [Converter] public static bool Bigger(long compareTo, long value) => value > compareTo;

    [Converter] public static bool BiggerOrEqual(long compareTo, int value) => value >= compareTo;

    [Converter] public static bool BiggerOrEqual(long compareTo, long value) => value >= compareTo;

    [Converter] public static bool Smaller(long compareTo, int value) => value < compareTo;

    [Converter] public static bool Smaller(long compareTo, long value) => value < compareTo;

    [Converter] public static bool SmallerOrEqual(long compareTo, int value) => value <= compareTo;

    [Converter] public static bool SmallerOrEqual(long compareTo, long value) => value <= compareTo;

    [Converter] public static bool Equals(long compareTo, int value) => value == compareTo;

    [Converter] public static bool Equals(long compareTo, long value) => value == compareTo;

    [Converter] public static bool Equals(string compareTo, string value) => value == compareTo;

    [Converter] public static bool Different(long compareTo, int value) => value != compareTo;

    [Converter] public static bool Different(long compareTo, long value) => value != compareTo;

    [Converter] public static bool StartsWith(string prefix, string value) => value.StartsWith(prefix, StringComparison.Ordinal);

    /// <summary>For <c>Alpha="{IsLocked | Faded 0.5}"</c>: that alpha if it holds, else 1.</summary>
    [Converter] public static float Faded(float alpha, bool value) => value ? alpha : 1f;
}
