namespace Drovane.Screens.Options;

public sealed class NewsViewModel : ViewModelBase
{
    public IReadOnlyList<NewsItemViewModel> News { get; } =
    [
        new("Opening", "Glyphs/Bell", new(2026, 12, 26)),
        new("Desk", "Glyphs/Ticket", new(2026, 12, 26)),
    ];
}

/// <summary>The house's gazette.</summary>
public sealed class NewsView : ViewBase<NewsViewModel>;
