namespace Drovane.Bench.Worlds;

/// <summary>Where a player stands after a run, once everything is collected and spent.</summary>
internal sealed record Standing
{
    public required int Day { get; init; }

    /// <summary>Of play since the first evening, with the time between the runs.</summary>
    public required double Hours { get; init; }

    /// <summary>The newest.</summary>
    public required int Wing { get; init; }

    /// <summary>Damage times health with which the hero set out.</summary>
    public required double Strength { get; init; }

    /// <summary>Damage times health of the staff at the boss, as a multiple of what they have by themselves.</summary>
    public required double Staff { get; init; }

    public required int HeroLevel { get; init; }

    public required int Stars { get; init; }

    public required int Heroes { get; init; }

    public required int Pets { get; init; }

    /// <summary>On this day so far.</summary>
    public required int CoinsEarned { get; init; }

    public required int CoinsLeft { get; init; }

    /// <summary>What the hero's next level lacks.</summary>
    public required string WaitsFor { get; init; }

    /// <summary>Wings, features, heroes and pets that are there for the first time.</summary>
    public required List<string> News { get; init; }
}
