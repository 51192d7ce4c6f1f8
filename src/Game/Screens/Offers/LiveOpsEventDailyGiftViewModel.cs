using Drovane.Model.LiveOps;

namespace Drovane.Screens.Offers;

public sealed class LiveOpsEventDailyGiftViewModel : OfferViewModel
{
    private const string Layout6Plus1 = "6+1";
    private const string DateFormat = "dd MMMM";
    private const int ColumnsThatFit = 4;
    private const float ColumnWidth = 316f;

    private readonly LiveOpsDailyGiftModel _gift = LiveOps.LiveOpsDailyGiftModel;

    public LiveOpsEventDailyGiftViewModel() => Init();

    public List<LiveOpsEventDailyGiftItemViewModel> GiftItemViewModels { get; private set; } = [];

    /// <summary>The last gift, where it stands apart.</summary>
    public List<LiveOpsEventDailyGiftItemViewModel> GiftItemViewModelsSecondList { get; private set; } = [];

    public OfferLook Look { get; private set; } = new(null);

    public Sprite? HeaderImage { get; private set; }

    public string? HeaderImageUrl { get; private set; }

    public int Columns => Math.Max(1, (GiftItemViewModels.Count + 1) / 2);

    public float GridWidth => Columns * ColumnWidth;

    public float SheetWidth => GridWidth + GiftItemViewModelsSecondList.Count * ColumnWidth;

    /// <summary>More than four columns shrink to fit the album.</summary>
    public Vector2 SheetScale => new(Math.Min(1f, ColumnsThatFit * ColumnWidth / SheetWidth));

    public string Title => OfferHelpers.GetText("Popup.LiveDailyGift.Title", _gift.Id);

    public string Text => string.IsNullOrEmpty(_gift.Id) ? "" : Texts.Get("Popup.LiveDailyGift.Title.Text{From}{To}{Days}",
        TextHelpers.FormatDateToCurrentCulture(_gift.GetStartEventDate(), DateFormat),
        TextHelpers.FormatDateToCurrentCulture(_gift.GetEndDate(), DateFormat), _gift.GetNumberRewards());

    public string MainText => Texts.Get(CanCollect ? "Button.Claim" : "Button.Continue");

    public bool CanCollect => _gift.CanCollectNextReward;

    public long TimeForFirstReward => _gift.FirstRewardAvailableIn();

    public long TimeToCollectNext => NoMoreReward || TimeForFirstReward > 0 ? 0 : _gift.CanCollectNextIn();

    public bool NoMoreReward => _gift.CanCollectNextIn() == long.MaxValue;

    public string NoMoreRewardText =>
        Texts.Get(_gift.HasCollectedAllRewards() ? "Popup.LiveDailyGift.NoMoreRewardsAllCollected" : "Popup.LiveDailyGift.NoMoreRewards");

    public override IEnumerable<OfferPurchase> VisibleOffers => [];

    protected override string? StartDate => _gift.RoundStart;

    /// <summary>Collects today's gift, and leads on once it is taken.</summary>
    public void OnClickCollect()
    {
        if (GiftItemViewModels.Concat(GiftItemViewModelsSecondList).FirstOrDefault(static card => card.CanCollect) is not { } gift)
        {
            View?.Close();
            return;
        }

        gift.OnClickCollect();
        // The last one may have made room for the next week's gifts.
        OnNextRewardAvailable();
    }

    public void OnNextRewardAvailable()
    {
        Init();
        View?.UpdateBindings();
    }

    private void Init()
    {
        S.ModelCommandManager.Execute(new InitLiveOpsCommand(), updateUiBinders: false);
        var rows = S.GameData.LiveOps.FindAll(row => row.Type == LiveOpsDailyGiftModel.DailyGift && row.Id == _gift.Id);
        Look = new(_gift.GetLiveOpsData(1)?.Where);
        var header = rows.FirstOrDefault()?.Param;
        HeaderImageUrl = DownloadableAssetsService.GetWebAddress(header);
        HeaderImage = string.IsNullOrEmpty(header) ? null : AssetRepositoryConverters.GetIcon(header);
        GiftItemViewModels = [.. rows.Index().Where(static step => step.Item.Effect != "").Select(step =>
            new LiveOpsEventDailyGiftItemViewModel(step.Item,
                isLastStep: rows.ElementAtOrDefault(step.Index + 1) is null or { Effect: "" }))];
        GiftItemViewModelsSecondList = GiftItemViewModels.FindAll(card => card.IsLastStep && Look.GetPart(3) == Layout6Plus1);
        GiftItemViewModels.RemoveAll(GiftItemViewModelsSecondList.Contains);
    }
}
