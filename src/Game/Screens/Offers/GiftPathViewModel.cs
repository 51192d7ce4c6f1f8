using Drovane.Model.LiveOps;

namespace Drovane.Screens.Offers;

public sealed class GiftPathViewModel : OfferViewModel
{
    private const int NumberItemsToShow = 5;

    private readonly GifPathModel _path = LiveOps.GifPathModel;

    public GiftPathViewModel() => Init();

    /// <summary>One more than is seen, ready to slide in.</summary>
    public List<GiftPathItemViewModel> PathItemViewModels { get; private set; } = [];

    public GiftPathItemViewModel? Current => PathItemViewModels.FirstOrDefault();

    public string Title { get; } = Texts.Get("Popup.GiftPath.Title");

    public bool HasOffers => Current is not null;

    public string OverText => Texts.Get(_path.GetVisibleGiftPathDatas() is [] ? "Popup.GiftPath.Empty" : "Popup.GiftPath.Done");

    public long TimeLeft => GetTimeLeft(_path.Duration);

    public Sprite? BackgroundSprite => _path.Background is { Length: > 0 } name ? AssetRepositoryConverters.GetIcon(name) : null;

    public Color FrameColor => new OfferLook(_path.FrameColor).GetColor(0, "#ffd98a");

    public Color ProgressBarColor => new OfferLook(_path.ProgressBarColor).GetColor(0, "#f0a22e");

    public float Progress => (float)_path.AmountPurchased / Math.Max(1, _path.GetVisibleGiftPathDatas().Count);

    public string ProgressText => $"{_path.AmountPurchased} / {_path.GetVisibleGiftPathDatas().Count}";

    public override IEnumerable<OfferPurchase> VisibleOffers => Current is null ? [] : [Current.Purchase];

    protected override string? StartDate => _path.CurrentOfferStartDate;

    public void Init() => PathItemViewModels =
        [.. _path.GetVisibleGiftPathDatas().Index().Skip(_path.AmountPurchased).Take(NumberItemsToShow + 1)
        .Select(step => new GiftPathItemViewModel(step.Item, step.Index + 1,
            () => (View as GiftPathView)?.OnCollected() ?? Task.CompletedTask))];
}
