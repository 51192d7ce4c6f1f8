using Drovane.Services;

namespace Drovane.Screens.Leagues;

public enum ReportPlayerOptions
{
    OffensiveName = 0,
    OffensiveMessage = 1,
    Threat = 2,
    Cheating = 3,
    Spam = 4,
    Other = 5,
}

/// <summary>A report of a player, a guild or a message to those who run the server.</summary>
public sealed class ReportPlayerViewModel : ViewModelBase
{
    public ReportPlayerViewModel(ReportPlayerTypes reportType, string playerId, string? playerName, string? guildId,
        IReadOnlyDictionary<string, string?>? additionalInfo = null)
    {
        ReportType = reportType;
        PlayerId = playerId;
        PlayerName = playerName;
        GuildId = guildId;
        AdditionalInfo = additionalInfo;
        SetOptions([ReportPlayerOptions.OffensiveName, ReportPlayerOptions.Other]);
    }

    public ReportPlayerTypes ReportType { get; }

    /// <summary>For a guild, the guild's.</summary>
    public string PlayerId { get; }

    public string? PlayerName { get; }

    public string? GuildId { get; }

    public IReadOnlyDictionary<string, string?>? AdditionalInfo { get; }

    public IReadOnlyList<ReportReason> Reasons { get; private set; } = [];

    public ReportPlayerOptions? SelectedOption { get; set; }

    public bool CanReport => SelectedOption is not null;

    public void SetOptions(IEnumerable<ReportPlayerOptions> options) =>
        Reasons = [.. options.Order().Select(option => new ReportReason(this, option))];
}

public sealed class ReportReason(ReportPlayerViewModel report, ReportPlayerOptions option)
{
    public string TextId => "Popup.ReportPlayer." + option;

    public bool IsSelected => report.SelectedOption == option;

    public void Select() => report.SelectedOption = option;
}
