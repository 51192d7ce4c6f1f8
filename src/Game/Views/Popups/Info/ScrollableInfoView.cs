namespace Drovane.Views;

public sealed class ScrollableInfoViewModel(string titleTextId, string textTextId) : ViewModelBase
{
    public string Title { get; } = Texts.Get(titleTextId);

    public string Text { get; } = Texts.Get(textTextId);
}

/// <summary>A page to read.</summary>
public class ScrollableInfoView : ViewBase<ScrollableInfoViewModel>;

/// <summary>The same above the terms, which stand above all else.</summary>
public sealed class LegalPageView : ScrollableInfoView;
