using Drovane.Data;

namespace Drovane.Model.Run;

public enum TrialDifficulty
{
    Veteran = 0,
    Elite = 1,
    Champion = 2,
}

/// <summary>What a trial changes in its run.</summary>
public sealed class TrialCoreGameModel
{
    public int WorldId { get; set; }

    public TrialDifficulty TrialDifficulty { get; set; }

    /// <summary>In hundredths of a percent, like the damage.</summary>
    public int EnemyHealthModifier { get; set; }

    public int EnemyDamageModifier { get; set; }

    /// <summary>Perks added to the run.</summary>
    public List<string> GameplayModifiers { get; set; } = [];

    public void InitTrialModel(int worldId, TrialDifficulty trialDifficulty, TrialData trialData)
    {
        WorldId = worldId;
        TrialDifficulty = trialDifficulty;
        EnemyHealthModifier = trialData.EnemyHealthModifier;
        EnemyDamageModifier = trialData.EnemyDamageModifier;
        GameplayModifiers = [.. trialData.GameplayModifiers];
    }
}
