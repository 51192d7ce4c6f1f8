namespace Drovane.Run.Perks;

/// <summary>More damage the longer its owner is in the room: a little often, a lot now and then. Times are whole seconds.</summary>
public sealed record Acclimation(
    int SmallDamageIncreasePercentage, int SmallDamageIncreaseTimePeriod, int BigDamageIncreasePercentage, int BigDamageIncreaseTimePeriod,
        int MaxTimePeriod);
