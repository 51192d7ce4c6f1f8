using Drovane.Data;

namespace Drovane.Model.Progression;

/// <summary>Hero teams put together for modes that are played one hero after another.</summary>
public sealed class TeamSelectiomModel
{
    public List<List<string>> Teams { get; set; } = [];

    public int CurrentTeamIndex { get; set; }

    public Dictionary<ElementalTypes, List<string>> ElementalTeams { get; set; } = [];

    public List<string>? DarkCastleTeam { get; set; }

    /// <summary>Null for a place where no team was saved yet.</summary>
    public List<string>? GetCurrentTeam() => Teams.ElementAtOrDefault(CurrentTeamIndex);

    /// <summary>Saves the team and chooses it. Places before it that were skipped stay empty.</summary>
    public void SetTeam(int teamIndex, List<string> teamMembers)
    {
        if (teamIndex < 0)
            return;

        while (Teams.Count <= teamIndex)
            Teams.Add([]);
        Teams[teamIndex] = teamMembers;
        CurrentTeamIndex = teamIndex;
    }

    public void SetTeamIndex(int teamIndex)
    {
        if (teamIndex < 0)
            return;
        if (CurrentTeamIndex >= Teams.Count)
            Teams.Add([]);
        CurrentTeamIndex = teamIndex;
    }

    public List<string>? GetElementalTeam(ElementalTypes element) => ElementalTeams.GetValueOrDefault(element);

    public void SetElementalTeam(ElementalTypes element, List<string> teamMembers)
    {
        if (element != ElementalTypes.None)
            ElementalTeams[element] = teamMembers;
    }
}
