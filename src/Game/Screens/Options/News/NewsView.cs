namespace Drovane.Screens.Options;

public sealed class NewsViewModel : ViewModelBase
{
    public IReadOnlyList<NewsItemViewModel> News { get; } =
    [
        new("Opening", "Large/Bell", new(2026, 12, 26)),
        new("Desk", "Large/Ticket", new(2026, 12, 26)),
    ];
}

/// <summary>The house's gazette.</summary>
public sealed class NewsView : ViewBase<NewsViewModel>;
