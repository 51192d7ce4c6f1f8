using Drovane.Model.Commands;

namespace Drovane.Model.Run;

/// <summary>Keeps what only the scene knows about the hero, for the next room or the next start of the game.</summary>
public sealed class SaveRoomToRoomStateCommand : IModelCommand
{
    public int MaxHealth { get; init; }

    /// <summary>In milliseconds, like the shield. Null for a hero without a cloak: a new one rests first.</summary>
    public int? CurrentStealthCloakTime { get; init; }

    public int CurrentSkillShieldTime { get; init; }

    public int DamageTaken { get; init; }

    public int HealthHealed { get; init; }

    /// <summary>In seconds.</summary>
    public long TimeSpent { get; init; }

    public ModelCommandErrorType Execute()
    {
        if (S.PlayerModel.CoreGameModel is not { } run)
            return ModelCommandErrorType.Ok;

        run.RoomToRoomState.StealthCloakTime = CurrentStealthCloakTime;
        run.RoomToRoomState.SkillShieldTimeLeft = CurrentSkillShieldTime;
        run.TimeSpentInCurrentRoom = TimeSpent;
        run.DamageTakenInCurrentRoom = DamageTaken;
        run.HealthHealedInCurrentRoom = HealthHealed;
        run.MaxHealth = MaxHealth;
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>The run ends in this room. What was collected in it counts all the same.</summary>
public sealed class FailedRoomCommand : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        S.PlayerModel.CoreGameModel?.RoomToRoomState.BankCollectables();
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>The hero walks through the door.</summary>
public sealed class GoToNextLevelCommand : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        if (S.PlayerModel.CoreGameModel is { } run)
            run.PerkRollServantsCollected = run.CurrentEndlessWaveNumber = 0;
        return ModelCommandErrorType.Ok;
    }
}

public sealed class HealingChestDestroyedCommand : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        if (S.PlayerModel.CoreGameModel is { } run)
            run.IsHealingChestDestroyed = true;
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>The hero has fallen, and the next one of the team goes on.</summary>
public sealed class NextTeamCharacterCommand : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        var player = S.PlayerModel;
        if (!player.HasTeamSelection || player.CoreGameModel is not { } run)
            return CommandHelpers.Refuse("NextTeamCharacterCommand: No team selection.");
        if (run.CurrentTeamCharacter >= (player.TeamSelectiomModel.GetCurrentTeam()?.Count ?? 0))
            return CommandHelpers.Refuse("NextTeamCharacterCommand: Character index out of bounds.");

        run.NextCharacter();
        return ModelCommandErrorType.Ok;
    }
}
