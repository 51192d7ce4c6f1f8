namespace Drovane.Engine;

/// <summary>Tells how many game steps real time asks for.</summary>
internal sealed class StepPacer
{
    private const int MostSteps = 5;

    // A picture that comes this near to a whole part of a step is counted as exactly that. Otherwise a screen of 59.94 pictures
    // a second would now and then show one step twice and another never.
    private const double Tolerance = 0.0012d;

    private double _due = Time.Step;

    /// <summary>Seconds until the next step is due.</summary>
    public double Left => Time.Step - _due;

    public int Advance(double seconds)
    {
        _due += Snap(seconds);
        var steps = (int)((_due + Tolerance / 4d) / Time.Step);
        _due = Math.Max(0d, _due - steps * (double)Time.Step);
        return Math.Min(steps, MostSteps);
    }

    private static double Snap(double seconds)
    {
        foreach (var parts in (ReadOnlySpan<int>)[1, 2, 4])
            if (Math.Abs(seconds - Time.Step / (double)parts) < Tolerance / parts)
                return Time.Step / (double)parts;

        return seconds;
    }
}
