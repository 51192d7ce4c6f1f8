using Drovane.Model;
using Drovane.Model.Commands;
using Drovane.Model.Progression;
using Drovane.Screens.Buying;
using Drovane.Screens.Modes;
using Drovane.Screens.TopBar;

namespace Drovane.Screens.Upgrades;

/// <summary>The mastery of one upgrade, and its next step.</summary>
public sealed class UpgradeMasteryViewModel(UpgradeItemModel upgradeItem) : ViewModelBase
{
    public UpgradeItemModel UpgradeItem { get; } = upgradeItem;
    public UpgradeItemViewModel UpgradeItemViewModel { get; } = new(upgradeItem);
    public IModelCommand Command { get; } = new MasteryUpgradeCommand(upgradeItem);
    public int Price => UpgradeItem.GetUpgradeMasteryEconomyData()?.Price ?? 0;
    public string? WhyNot => UpgradeItem.IsMaxMasteryLevel ? Texts.Get("Upgrades.Mastered") : null;
    public bool CanReset => UpgradeItem.MasteryLevel > 0;

    public string Next => UpgradeItem.GetUpgradeMasteryEconomyData() is { } step
        ? UpgradeItemViewModel.Describe(S.GameData.GetUpgradeData(UpgradeItem.Id, Level + step.LevelBoost))
        : Texts.Get("Upgrades.Mastered");

    // As what is shown beside it.
    private int Level => S.PlayerModel.UpgradesModel.IsBoostActive ? UpgradeItem.GetLevelWithBoost() : UpgradeItem.Level;

    public void OnResetClick() => S.ViewManager.Open<MasteryResetView>(new MasteryResetViewModel(UpgradeItem));
}

public sealed class UpgradeMasteryView : ViewBase<UpgradeMasteryViewModel>
{
    private const int TrialsTab = 1;

    [Authored("Thrown at a new step.")] public Particles? Confetti { get; init; }

    public override bool NeedInitTopMenuBar => true;

    public override void OnOpen()
    {
        base.OnOpen();
        ((ButtonBuy)MainButton!).NotEnoughCurrencyCallback = () => NotificationViewHelpers.OpenGeneric(
            "Popup.UpgradeMastery.NotEnough.Title", "Popup.UpgradeMastery.NotEnough.Text", "Popup.UpgradeMastery.NotEnough.Button",
                GoToTrials, picture: $"{CurrencyType.MasteryPoint}");
    }

    public void OnMasteryPurchased()
    {
        Audio.Play("CharacterStarRankPop");
        Confetti?.Play();
    }

    protected override void SetupTopMenuBar(MenuTopBarViewModel model)
    {
        model.ShowEnergyBar = false;
        model.SetCustomCurrencyHud(CurrencyType.MasteryPoint);
    }

    private void GoToTrials()
    {
        ForceClose();
        WorldSelectionView.Open(TrialsTab);
    }
}
