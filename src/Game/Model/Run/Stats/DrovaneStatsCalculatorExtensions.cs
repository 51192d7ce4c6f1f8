namespace Drovane.Model.Run;

/// <summary>Shares of numbers. Percentages are in hundredths of a percent, results are cut towards zero.</summary>
public static class DrovaneStatsCalculatorExtensions
{
    public static int ApplyPercentage(this int value, long percentage) => (int)(value * percentage / 10000);

    public static long ApplyPercentage(this long value, int percentage) => value * percentage / 10000;
}
