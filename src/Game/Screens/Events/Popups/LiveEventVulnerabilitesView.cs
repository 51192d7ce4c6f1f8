using Drovane.Screens.Modes;

namespace Drovane.Screens.Events;

/// <summary>Lists who has an advantage in an event.</summary>
public sealed class LiveEventVulnerabilitesView : ViewBase<LiveEventVulnerabilitesViewModel>;

public sealed class LiveEventVulnerabilitesViewModel(string title, params LiveEventItemVulnerability?[] lines) : ViewModelBase
{
    public string Title { get; } = title;

    public List<CoreGameModifierViewModel> CoreGameModifierViewModels { get; } =
        [.. lines.Where(static line => line is { HasVulnerability: true }).Select(static line => new CoreGameModifierViewModel(line))];
}
