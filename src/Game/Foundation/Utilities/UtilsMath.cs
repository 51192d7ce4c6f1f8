namespace Drovane.Foundation.Utilities;

public static class UtilsMath
{
    /// <summary>Carries a value from one range over to another; outside the first, the ends of the second.</summary>
    public static int Interpolate(int value, int from1, int from2, int out1, int out2) =>
        value <= from1 || out1 == out2 ? out1
        : value >= from2 ? out2
        : (int)((float)(value - from1) / (from2 - from1) * (out2 - out1) + out1);
}
