namespace Drovane.Screens.Options;

public sealed class NewsItemViewModel(string id, string picture, DateTime date) : ViewModelBase
{
    public string Picture => picture;

    public string Title => Texts.Get($"News.{id}.Title");

    public string SubTitle => Texts.Get($"News.{id}.SubTitle");

    public string FullText => Texts.Get($"News.{id}.Text");

    public string Date => TextHelpers.FormatDateToCurrentCulture(date, "d MMMM yyyy");

    public void OnClick() => S.ViewManager.Open<NewsItemFullPageView>(this);
}

public sealed class NewsItemFullPageView : ViewBase<NewsItemViewModel>;
