using Drovane.Screens.Buying;

namespace Drovane.Screens.Keepsakes;

public sealed class KeepsakeUpgradeView : ViewBase<KeepsakeUpgradeViewModel>
{
    [Authored("Thrown at the unlock and at each star.")] public Particles? Confetti { get; init; }
    [Authored("Closes the view where nothing can be bought.")] public Widget? Seen { get; init; }

    protected override Widget? WantedFocus => Context is { ShowUpgradeButton: false } ? Seen : base.WantedFocus;

    public static void Register() => ScreenLinks.Current.OpenKeepsake = Open;

    public static void Open(string keepsakeId, bool showUpgradeButton) =>
        S.ViewManager.Open<KeepsakeUpgradeView>(new KeepsakeUpgradeViewModel(keepsakeId, showUpgradeButton));

    public override void OnOpen()
    {
        base.OnOpen();
        UpdateButtonsAvailability();
    }

    public override void BindersUpdated()
    {
        base.BindersUpdated();
        UpdateButtonsAvailability();
    }

    public void OnBuySuccess()
    {
        Audio.Play("CharacterStarRankPop");
        Confetti?.Play();
    }

    /// <summary>While fragments are missing the button says where they come from.</summary>
    internal static void SetAvailability(ButtonBuy button, KeepsakeItemViewModel cell)
    {
        button.Origin = cell.IsLocked ? "buy_keepsake" : "keepsake_upgrade_star";
        button.SetDisabledWithPopup(!cell.CanStarUp,
            Texts.Get("Popup.Keepsakes.Upgrade.NotEnoughFragments.Title", cell.MaxFragments - cell.Fragments),
            Texts.Get("Popup.Keepsakes.Upgrade.NotEnoughFragments.Text"));
    }

    private void UpdateButtonsAvailability()
    {
        if (Context?.KeepsakeItemViewModel is { } cell && MainButton is ButtonBuy button)
            SetAvailability(button, cell);
    }
}
