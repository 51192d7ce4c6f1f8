using Drovane.Data;
using Drovane.Model.LiveOps;

namespace Drovane.Screens.Events;

/// <summary>A poster for something that is coming or has begun.</summary>
public sealed class LiveEventPromotionView : ViewBase<LiveEventPromotionViewModel>
{
    public override void OnOpen()
    {
        base.OnOpen();
        S.ModelCommandManager.Execute(new OpenEventPromotionCommand(Context!.EventPromotionData.Id));
    }

    public void OnOpenLink()
    {
        var link = Context!.EventPromotionData.Link;
        Close();
        if (link != "")
            new LinkOpener().OpenUrl(link);
    }
}

public sealed class LiveEventPromotionViewModel(EventPromotionData eventPromotionData) : ViewModelBase
{
    public EventPromotionData EventPromotionData { get; } = eventPromotionData;

    public string Title => S.Localization.GetLocalizationFromString(EventPromotionData.Title);

    public string CatchLine => S.Localization.GetLocalizationFromString(EventPromotionData.CatchLine);

    public string DescriptionLong => S.Localization.GetLocalizationFromString(EventPromotionData.DescriptionLong);

    public string? PictureUrl => EventPromotionData.PopupImageUrl == "" ? null
        : S3Helpers.GetObjectUrl(S.EnvironmentConfigurationManager.ActiveConfiguration.S3Bucket, EventPromotionData.PopupImageUrl);

    public bool HasVideo => EventPromotionData.Link.Contains("youtube", StringComparison.Ordinal);

    public string ButtonText => Texts.Get(HasVideo ? "Events.Promotion.Watch" : EventPromotionData.Link == "" ? "Button.Ok"
        : "Events.Promotion.Go");
}
