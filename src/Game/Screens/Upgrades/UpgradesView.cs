using Drovane.Model;
using Drovane.Model.Features;
using Drovane.Model.Progression;
using Drovane.Screens.Keepsakes;
using Drovane.Screens.Loadout;
using Drovane.Screens.TopBar;

namespace Drovane.Screens.Upgrades;

/// <summary>The stat upgrades, with the keepsakes as a second page.</summary>
public sealed class UpgradesView : PageFrame<UpgradesViewModel>
{
    private const float FirstHopSeconds = 0.05f;
    private const float LastHopSeconds = 0.35f;
    private const float HopGrowth = 1.1f;
    private const float BlinkSeconds = 0.2f;
    private const int Blinks = 5;

    // Which row is lit, and for how long. The last one is the row that was drawn.
    private readonly Queue<(UpgradeItemViewModel? Row, float Seconds)> _lights = new();
    private UpgradeItemViewModel? _drawn;
    private KeepsakesViewModel? _keepsakes;
    private float _secondsLeft;

    [Authored("Covers the sheet during the draw. A press ends it.")] public Widget? Skip { get; init; }

    public override void Init()
    {
        base.Init();
        _keepsakes = null;
    }

    public override void OnOpen()
    {
        base.OnOpen();
        Context!.UpgradesModel.ShowBoostNotification = false;
    }

    public override void OnClose()
    {
        // It is paid for, also when the player doesn't stay to see it.
        if (_drawn is not null)
            S.ModelCommandManager.Execute(new LevelUpUpgradeCommand());
        _drawn = null;
        base.OnClose();
    }

    public void OnTabChanged()
    {
        if (IsClosing)
            return;

        Context!.TabIndex = GetBelow<Tabs>()!.SelectedIndex;
        if (Context.TabUpgradesShown)
            ClosePage();
        else
            OpenPage<KeepsakesView>(_keepsakes ??= new KeepsakesViewModel());
        UpdateBindings();
    }

    public void LevelUp()
    {
        var rows = Context!.UpgradeItemViewModels;
        _drawn = rows.FirstOrDefault(row => row.UpgradeItem.Id == Context.UpgradesModel.UpgradeToBeLeveledUp);
        if (_drawn is null)
            return;

        _lights.Clear();
        var index = 0;
        for (var seconds = FirstHopSeconds; seconds < LastHopSeconds; seconds *= HopGrowth)
        {
            index = (index + Rng.Range(1, Math.Max(rows.Count, 2))) % rows.Count;
            _lights.Enqueue((rows[index], seconds));
        }

        for (var i = 0; i < 2 * Blinks; i++)
            _lights.Enqueue((i % 2 == 0 ? _drawn : null, BlinkSeconds));
        _secondsLeft = 0f;
        Audio.Play("UpgradeRoll");
        Context.IsDrawing = true;
        Context.Select(null);
        UpdateBindings();
        TakeFocus(Skip);
    }

    public void EndLottery()
    {
        if (_drawn is not { } drawn)
            return;

        _drawn = null;
        Context!.IsDrawing = false;
        Light(null);
        TakeFocus(MainButton);
        S.ViewManager.Open<UpgradeLeveledUpView>(UpgradeLeveledUpView.CreateModel(drawn));
        S.PlayerModel.SavePlayerProfile();
    }

    protected override void SetupTopMenuBar(MenuTopBarViewModel model)
    {
        base.SetupTopMenuBar(model);
        model.ShowTitle = false;
        model.SetCustomCurrencyHud(FeatureSwitch.IsUnlocked("Trials") ? CurrencyType.MasteryPoint : CurrencyType.None);
    }

    protected override void OnUpdate(float seconds)
    {
        base.OnUpdate(seconds);
        if (_drawn is null || (_secondsLeft -= seconds) > 0f)
            return;

        if (!_lights.TryDequeue(out var next))
        {
            EndLottery();
            return;
        }

        _secondsLeft = next.Seconds;
        Light(next.Row);
    }

    private void Light(UpgradeItemViewModel? lit)
    {
        foreach (var row in Context!.UpgradeItemViewModels)
            row.HasLottery = row == lit;
        if (lit is not null)
            Audio.Play(lit == _drawn && _lights.Count < 2 * Blinks ? "UpgradeDrawn" : "UpgradeHop");
        UpdateBindings();
    }
}
