namespace Drovane.Views;

/// <param name="pictures">If there are any, one for each paragraph, which then stand beside each other.</param>
public sealed class ScrollableInfoViewModel(string titleTextId, string textTextId, params string[] pictures) : ViewModelBase
{
    private const string ParagraphEnd = "<br><br>";

    public string Title { get; } = Texts.Get(titleTextId);

    public string Text { get; } = Texts.Get(textTextId);

    public IReadOnlyList<PicturedParagraph> Paragraphs =>
        field ??= [.. pictures.Zip(Text.Split(ParagraphEnd), (picture, text) => new PicturedParagraph(picture, text))];
}

public sealed record PicturedParagraph(string Picture, string Text);

/// <summary>A page to read.</summary>
public class ScrollableInfoView : ViewBase<ScrollableInfoViewModel>;

/// <summary>The same above the terms, which stand above all else.</summary>
public sealed class LegalPageView : ScrollableInfoView;
