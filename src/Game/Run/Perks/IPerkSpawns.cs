using Drovane.Run.Combat;

namespace Drovane.Run.Perks;

/// <summary>Drones and rewards that a fighter calls for when a perk pays out. Without such perks nothing comes.</summary>
public interface IPerkSpawns
{
    static readonly IPerkSpawns None = new Nothing();

    void AddCryoShieldDrone(DrovaneCharacter owner) { }

    void AddGelatineBlobDrone(DrovaneCharacter owner) { }

    /// <summary>Books the prize of the jackpot and returns what shows it, switched off until it is placed.</summary>
    IReadOnlyList<RewardDrop> CollectJackpot() => [];

    /// <summary>The same for the coins of a hit.</summary>
    IReadOnlyList<RewardDrop> CollectCashIn() => [];

    private sealed class Nothing : IPerkSpawns;
}
