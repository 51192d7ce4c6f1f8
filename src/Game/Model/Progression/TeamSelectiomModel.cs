using Drovane.Data;

namespace Drovane.Model.Progression;

/// <summary>Hero teams put together for modes that are played one hero after another.</summary>
public sealed partial class TeamSelectiomModel
{
    public List<List<string>> Teams { get; set; } = [];

    public int CurrentTeamIndex { get; set; }

    public Dictionary<ElementalTypes, List<string>> ElementalTeams { get; set; } = [];

    public List<string>? DarkCastleTeam { get; set; }

    public List<string>? GetCurrentTeam() => Teams.ElementAtOrDefault(CurrentTeamIndex);
}
