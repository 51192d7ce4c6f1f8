using Drovane.Social;
using Newtonsoft.Json;

namespace Drovane.Data;

/// <summary>One round of a league.</summary>
public sealed class LeagueCycleData
{
    public int Id { get; set; }
    [JsonProperty("LID")] public string LeagueId { get; set; } = "";
    [JsonProperty("S"), ValidateDateTime(allowEmpty: true)] public string Start { get; set; } = "";
    [JsonProperty("D"), ValidateDuration(allowEmpty: true)] public string Duration { get; set; } = "";
    [JsonProperty("DI")] public int Divisions { get; set; }
    [JsonProperty("DIM")] public int DivisionsMatchmaking { get; set; }
    [JsonProperty("NP")] public int NumberPlayers { get; set; }
    // Nobody joins a new leaderboard when less than this is left.
    [JsonProperty("NNL")] public string NoNewLeaderboardBeforeEnd { get; set; } = "";

    // By rank, with commas. When empty, the table of league rewards counts.
    [JsonProperty("R")] public string Rewards { get; set; } = "";
    [JsonProperty("TC")] public int TournamentCategory { get; set; }
    [JsonProperty("SO")] public LeagueScoreOperator ScoreOperator { get; set; }
    [JsonProperty("DUB")] public bool DontUseBracket { get; set; }

    // "Perk" or "Reroll": changes the runs of this round.
    [JsonProperty("MT")] public string ModifierType { get; set; } = "";
    [JsonProperty("MID")] public string ModifierId { get; set; } = "";
    [JsonProperty("MI")] public string ModifierInfo { get; set; } = "";
    [JsonProperty("ME")] public string ModifierEffect { get; set; } = "";
    [JsonProperty("MV")] public int ModifierValue { get; set; }
    [JsonProperty("MP")] public string ModifierParam { get; set; } = "";

    [JsonProperty("MT2")] public string ModifierType2 { get; set; } = "";
    [JsonProperty("MID2")] public string ModifierId2 { get; set; } = "";
    [JsonProperty("MI2")] public string ModifierInfo2 { get; set; } = "";
    [JsonProperty("ME2")] public string ModifierEffect2 { get; set; } = "";
    [JsonProperty("MP2")] public string ModifierParam2 { get; set; } = "";
    [JsonProperty("MV2")] public int ModifierValue2 { get; set; }

    [JsonProperty("MT3")] public string ModifierType3 { get; set; } = "";
    [JsonProperty("MID3")] public string ModifierId3 { get; set; } = "";
    [JsonProperty("MI3")] public string ModifierInfo3 { get; set; } = "";
    [JsonProperty("ME3")] public string ModifierEffect3 { get; set; } = "";
    [JsonProperty("MP3")] public string ModifierParam3 { get; set; } = "";
    [JsonProperty("MV3")] public int ModifierValue3 { get; set; }
}

/// <summary>What a rank pays, one entry for each division.</summary>
public sealed class LeagueRewardsData
{
    [JsonProperty("ID")] public string LeagueId { get; set; } = "";
    [JsonProperty("CID")] public int CycleId { get; set; }
    [JsonProperty("R")] public int Rank { get; set; }
    // The last entry counts for all further divisions.
    [JsonProperty("D"), ValidateReward] public List<string> Divisions { get; set; } = [];
}

/// <summary>How many of a leaderboard move up and down.</summary>
public sealed class LeaguePromotionsData
{
    [JsonProperty("ID")] public string LeagueId { get; set; } = "";
    [JsonProperty("DI")] public int Division { get; set; }
    [JsonProperty("P")] public int Promoted { get; set; }
    [JsonProperty("D")] public int Demoted { get; set; }
}
