using Drovane.Model.Commands;

namespace Drovane.Model.Progression;

// What the player takes into runs.

/// <summary>Chooses the hero.</summary>
public sealed class SelectCharacterCommand(string characterId) : IModelCommand
{
    public string CharacterId { get; } = characterId;

    public ModelCommandErrorType Execute()
    {
        if (S.PlayerModel.CurrentCharacter == CharacterId)
            return ModelCommandErrorType.Ok;

        S.PlayerModel.CurrentCharacter = CharacterId;
        S.PlayerModel.SavePlayerProfile();
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Chooses the pet of the set in use; null for none.</summary>
public sealed class SelectPetCharacterCommand(string? petCharacterId) : IModelCommand
{
    public string? PetCharacterId { get; } = petCharacterId;

    public ModelCommandErrorType Execute()
    {
        var equipment = S.PlayerModel.EquipmentModel;
        if (string.IsNullOrEmpty(equipment.GetEquippedPet()) && string.IsNullOrEmpty(PetCharacterId))
            return ModelCommandErrorType.Ok;

        equipment.SetEquippedPet(PetCharacterId);
        S.PlayerModel.SavePlayerProfile();
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Chooses one of the four sets of equipment.</summary>
public sealed class SelectLoadoutCommand(int loadoutIndex) : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        S.PlayerModel.EquipmentModel.CurrentLoadout = Math.Clamp(loadoutIndex, 0, EquipmentModel.MaxLoadOuts - 1);
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Keeps a team of heroes and chooses it.</summary>
public sealed class SaveTeamSelectionCommand(int teamIndex, List<string> teamMembers) : IModelCommand
{
    public int TeamIndex { get; } = teamIndex;

    public List<string> TeamMembers { get; } = teamMembers;

    public ModelCommandErrorType Execute()
    {
        S.PlayerModel.TeamSelectiomModel.SetTeam(TeamIndex, TeamMembers);
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Chooses another team.</summary>
public sealed class SaveTeamSelectionTeamIndex(int teamIndex) : IModelCommand
{
    public int TeamIndex { get; } = teamIndex;

    public ModelCommandErrorType Execute()
    {
        S.PlayerModel.TeamSelectiomModel.SetTeamIndex(TeamIndex);
        return ModelCommandErrorType.Ok;
    }
}
