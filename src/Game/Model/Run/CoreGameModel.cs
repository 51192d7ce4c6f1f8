using Drovane.Model.Progression;
using Drovane.Social;
using Newtonsoft.Json;

namespace Drovane.Model.Run;

/// <summary>The state of a run. It exists as long as the run does and is saved with the player.</summary>
public sealed partial class CoreGameModel
{
    /// <summary>The place in the menu that started the run, and where the player returns to.</summary>
    public string? CoreGameLaunchedFrom { get; set; }

    /// <summary>Null outside events.</summary>
    [JsonProperty("LEI")] public string? LiveEventId { get; set; }

    /// <summary>The hero who plays now: in a team run, one after the other.</summary>
    public string? CharacterId { get; set; }

    public string? CharacterSkin { get; set; }

    public string? WeaponSkin { get; set; }

    /// <summary>That hero's place in the team.</summary>
    public int CurrentTeamCharacter { get; set; }

    /// <summary>A skin was lent to the hero for this run.</summary>
    public bool HasExtraSkin { get; set; }

    /// <summary>Plays in place of a hero of the player's own.</summary>
    public BorrowedCharacter? BorrowedCharacter { get; set; }

    public string? PetCharacterId { get; set; }

    public string? PetCharacterSkin { get; set; }

    /// <summary>Pets that come along in a pet horde.</summary>
    public List<PetCharacterItemModel> PetTeamMembers { get; set; } = [];

    /// <summary>Perks are picked without asking.</summary>
    [JsonProperty("APR")] public bool AutoPerk { get; set; }

    public TrialCoreGameModel? TrialCoreGameModel { get; set; }

    public GauntletRunModel? GauntletRunModel { get; set; }

    /// <summary>Null in a test match.</summary>
    public string? ArenaPvpTournamentId { get; set; }

    /// <summary>The event ended while the run was on.</summary>
    [JsonProperty("EEND")] public bool EventEnded { get; set; }

    /// <summary>What it cost was given back.</summary>
    public bool IsRefunded { get; set; }

    public bool Abandoned { get; set; }
}
