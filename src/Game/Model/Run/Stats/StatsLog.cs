namespace Drovane.Model.Run;

/// <summary>Writes for testers what hero and pet can do, each time that it is worked out anew.</summary>
public static class StatsLog
{
    /// <summary>All numbers of the run's hero. The debug menu sets it.</summary>
    public static Func<string?>? DescribeHero { get; set; }

    /// <summary>Those of the run's pet.</summary>
    public static Func<string?>? DescribePet { get; set; }

    internal static void Write(StatsCalculator calculator, string? id, Func<string?>? describe)
    {
        if (Maybe.EnvironmentConfigurationManager is not { ActiveConfiguration.DebugMenu: true })
            return;

        S.Log.Info($"{calculator.GetType().Name} for {id}");
        if (describe?.Invoke() is { Length: > 0 } numbers)
            S.Log.Info(numbers);
    }
}
