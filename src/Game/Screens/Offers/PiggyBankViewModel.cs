using System.Globalization;
using Drovane.Data;
using Drovane.Model.LiveOps;
using Drovane.Model.Rewards;
using Drovane.Screens.MainMenu;
using Drovane.Screens.Rewards;

namespace Drovane.Screens.Offers;

/// <summary>Shows the pig as it was last read, so that a broken one stays until it has burst.</summary>
public sealed class PiggyBankViewModel : OfferViewModel
{
    private const string FirstTier = "Pink";
    private const int ShakeMilliseconds = 1000;
    private const int BurstMilliseconds = 1000;

    private readonly PiggyBankModel _bank = LiveOps.PiggyBankModel;
    private PiggyBankData? _tier;

    public PiggyBankViewModel() => Read();

    public OfferPurchase? Purchase { get; private set; }

    public RewardItemViewModel? RewardItemViewModel { get; private set; }

    public int CurrentTier { get; private set; }

    public int CurrentAmountOfPiggies { get; private set; }

    public int FullAmountOfPiggies { get; private set; }

    public int FullRewardAmount { get; private set; }

    public string? CurrentValueString { get; private set; }

    public bool IsActive { get; private set; }

    public bool IsShaking { get; private set; }

    public bool IsBursting { get; private set; }

    public bool IsResting => !IsShaking && !IsBursting;

    public bool AbleToBreak => IsResting && _bank.IsActive;

    public bool IsFull => IsActive && CurrentAmountOfPiggies >= FullAmountOfPiggies;

    public bool ValueMultiplierVisible => IsFull && CurrentValueString is not null;

    public float PiggyBankProgress => FullAmountOfPiggies < 1 ? 0f : (float)CurrentAmountOfPiggies / FullAmountOfPiggies;

    public string PiggyBankProgressText => $"{CurrentAmountOfPiggies}/{FullAmountOfPiggies}";

    public string TierString => Texts.Get("Popup.PiggyBank.Tier." + (_tier?.TierName ?? FirstTier));

    public string Palette => GetPalette(_tier);

    public string Info =>
        $"{Texts.Title(Texts.Get("Popup.PiggyBank.Tooltip.Header"))}<br>{Texts.Get("Popup.PiggyBank.Tooltip.Description")}";

    public long TimeLeft => GetTimeLeft(_bank.CurrentEvent?.Duration);

    public override IEnumerable<OfferPurchase> VisibleOffers => Purchase is null ? [] : [Purchase];

    protected override string? StartDate => _bank.CurrentEvent?.StartDate;

    public static int GetPercent(PiggyBankModel bank) =>
        bank.GetCurrentPiggyBankData() is { Full: > 0 } row ? 100 * bank.CoinsCollected / row.Full : 0;

    public static string GetPalette(PiggyBankData? tier) => "piggy" + (tier?.TierName ?? FirstTier);

    public override void OnTimeUp()
    {
        if (IsResting)
            Read();
        base.OnTimeUp();
    }

    private void Read()
    {
        IsActive = _bank.IsActive;
        if (_bank.GetCurrentPiggyBankData() is not { } row)
            return;

        (CurrentTier, _tier) = (_bank.CurrentTier, row);
        CurrentAmountOfPiggies = _bank.CoinsCollected;
        FullAmountOfPiggies = row.Full;
        FullRewardAmount = row.Max;
        CurrentValueString = row.BetterValue == 0 ? null
            : OfferHelpers.DescribeValue(row.BetterValue.ToString(CultureInfo.InvariantCulture));
        RewardItemViewModel = RewardItemViewModelFactory.CreateSummaryViewModel(new RewardItemModel(row.RewardId, row.Rarity,
            _bank.CalculateRewardAmount()));
        Purchase = new("piggy_bank_view", $"piggy_bank_{CurrentTier}", BreakAsync) { Iap = row.Iap, When = () => AbleToBreak };
    }

    // The next pig is saved before the show: a game that ends in it must not keep the full one.
    private async Task BreakAsync()
    {
        IsShaking = true;
        S.ModelCommandManager.Execute(new IncreasePiggyBankTierCommand());
        await MainMenuView.DisableUiInputAsync(ShakeMilliseconds);
        if (View is not { IsOpen: true })
            return;

        (IsShaking, IsBursting) = (false, true);
        View.UpdateBindings();
        Audio.Play("PiggyBankOpen");
        await MainMenuView.DisableUiInputAsync(BurstMilliseconds);
        if (View is not { IsOpen: true })
            return;

        OpenRewardsViewHelper.ShowRewardsAtCurrentSelectedObject();
        IsBursting = false;
        Read();
        View.UpdateBindings();
    }
}
