using Drovane.Data;

namespace Drovane.Screens.Modes;

/// <summary>One plinth of a team.</summary>
public sealed class TeamSelectionTeamMemberViewModel(ElementalTypes enemyVulnerability = ElementalTypes.None) : ViewModelBase
{
    public const int TeamSize = 3;

    public event Action<string>? Removed;

    public string? CharacterId { get; private set; }

    public string Name { get; private set; } = "";

    public Sprite? ElementalIcon { get; private set; }

    public bool HasGoodElement { get; private set; }

    /// <summary>Has fainted in the climb under way.</summary>
    public bool IsDead { get; init; }

    public bool CanAddCharacter { get; init; } = true;

    public bool IsFree => CanAddCharacter && CharacterId is null;

    /// <summary>The team of a castle's climb, only to look at.</summary>
    public static TeamSelectionTeamMemberViewModel[] GetElementalTowerTeam(int worldId, bool inCoreGame)
    {
        var player = S.PlayerModel;
        var tower = player.ElementalTowersModel.GetTowerModel(worldId);
        var team = tower?.TeamMembers ?? player.TeamSelectiomModel.GetCurrentTeam() ?? [];
        var fallen = tower?.TeamMembers is null || (inCoreGame && player.CoreGameModel is not null)
            ? player.CoreGameModel?.CurrentTeamCharacter ?? 0
            : tower.CurrentTeamMemberIndex;

        var cells = new TeamSelectionTeamMemberViewModel[TeamSize];
        for (var i = 0; i < TeamSize; i++)
        {
            cells[i] = new() { IsDead = i < team.Count && i < fallen, CanAddCharacter = false };
            cells[i].SetCharacter(team.ElementAtOrDefault(i));
        }
        return cells;
    }

    public void SetCharacter(string? heroId)
    {
        var row = heroId is null ? null : S.GameData.GetCharacter(heroId);
        CharacterId = heroId;
        Name = row is null ? "" : CharactersConverters.GetCharacterName(row.Id);
        ElementalIcon = row is null ? null : CharactersConverters.GetElementalIcon(row.ElementalType);
        HasGoodElement = row is not null && row.ElementalType == enemyVulnerability;
    }

    public void OnClick()
    {
        if (!CanAddCharacter || CharacterId is not { } hero)
            return;

        SetCharacter(null);
        Removed?.Invoke(hero);
    }
}
