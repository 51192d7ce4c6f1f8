namespace Drovane.Views;

/// <summary>Takes the ids of texts and the names of icons, three of each.</summary>
public sealed class TutorialFullscreenInfoPicturesViewModel(string title, string[] pictures, string[] texts) : ViewModelBase
{
    public string Title => title;

    public IReadOnlyList<ExplainedPicture> Pictures { get; } = [.. pictures.Zip(texts,
        (picture, text) => new ExplainedPicture(picture, text))];
}

public sealed record ExplainedPicture(string Picture, string TextId);

/// <summary>Explains something in three steps.</summary>
public sealed class TutorialFullscreenInfoPicturesView : ViewBase<TutorialFullscreenInfoPicturesViewModel>;
