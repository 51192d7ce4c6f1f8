using Drovane.Data;
using Drovane.Model.Commands;
using Drovane.Model.LiveOps;
using Drovane.Model.MiniGames;
using Drovane.Model.Rewards;
using Drovane.Screens.Buying;
using Drovane.Screens.Heroes;
using Drovane.Screens.Rewards;
using Drovane.Services;

namespace Drovane.Screens.MiniGames;

/// <summary>The tombola. The prize is drawn when the ticket is paid; the wheel only turns to it.</summary>
public sealed class WheelMiniGame : Widget, IMiniGameEvent
{
    private const int Circles = 3;
    private const float Speed = 2f;

    private MiniGameEventData _cycle = null!;
    private ButtonBuy? _buttonBuy;
    private bool _isSpinningAll;

    [Authored("The wheel.", Required = true)] public LuckyWheelController? Wheel { get; init; }
    [Authored("Cheers for each prize.")] public CharacterUiLoader? Guest { get; init; }

    public bool IsPlaying => Wheel!.IsTurning;

    private static MiniGameEventModel Game => S.PlayerModel.LiveOpsModel.MiniGameEventModel!;

    private static MiniGameEventWheelModel Model => Game.WheelModel;

    public void OnOpen(ButtonBuy buttonBuy)
    {
        _cycle = Game.MiniGameEventData!;
        _buttonBuy = buttonBuy;
        _isSpinningAll = false;
        Guest?.LoadLocalPlayerCharacter(S.PlayerModel.CurrentCharacter);
        Wheel!.SetCollectModelCommand(new MiniGameEventSpinWheelCollectCommand());
        Wheel.CreateWheel(WheelPieces.Get(_cycle.MiniGameRewardsId), Circles, Circles + 1, Speed);
        _buttonBuy.Init(Texts.Get("Generic.LuckyWheel.Spin"), _cycle.Currency, 1, () => Task.FromResult(Spin()), OnSpinSuccess);
        _buttonBuy.Origin = "spin_wheel_mini_game_event";
        ShowPieces();
        // Paid before the game was closed.
        if (Model.LastLuckyWheelReward is not null)
            TurnWheel(showRewards: true);
    }

    public void BindersUpdated() =>
        _buttonBuy?.SetDisabled(Game.GetNumberTimesCanPlayMiniGame() < 1, Texts.Get("Popup.MiniGameEvent.NoTickets"));

    /// <summary>One turn is shown, and the others are done when it ends.</summary>
    public void UseAllTickets()
    {
        if (IsPlaying || Spin() != ModelCommandErrorType.Ok)
            return;

        _isSpinningAll = true;
        ReportSpinOfAll();
        TurnWheel(showRewards: false);
    }

    private void ReportSpinOfAll() => MiniGameEventFeatureEngagement.Play(Game, _cycle.Currency, "use_all");

    private ModelCommandErrorType Spin() =>
        S.ModelCommandManager.Execute(new MiniGameEventSpinWheelInitCommand(_cycle.MiniGameRewardsId, _cycle.Currency));

    private Task OnSpinSuccess()
    {
        MiniGameEventFeatureEngagement.Play(Game, _cycle.Currency);
        if (S.MarkerDatabase?.GetMarker(_cycle.Currency.ToString())?.Get<Widget>() is { } purse)
            S.FlyToUiManager?.AddFloatingTextToUi("-1", purse, up: false, icon: AssetRepositoryConverters.GetCurrency(_cycle.Currency));
        TurnWheel(showRewards: true);
        return Task.CompletedTask;
    }

    private void TurnWheel(bool showRewards) => Wheel!.TurnWheel(OnWheelStopped, Model.LastLuckyWheelReward, showRewards);

    private void OnWheelStopped(int piece)
    {
        Guest?.Cheer();
        if (_isSpinningAll)
            SpinRest();
        ShowPieces();
    }

    private void SpinRest()
    {
        _isSpinningAll = false;
        var won = new RewardListModel();
        won.AddRewards(S.PlayerModel.GachaModel.LastGachaResult, combineSameRewards: true);
        won.AddRewards(WheelRules.SpinAll(_cycle, ReportSpinOfAll), combineSameRewards: true);
        OpenRewardsViewHelper.ShowSum(won);
        Game.Update(MiniGameEventModelType.MiniGame);
        GetAbove<IViewBase>()?.UpdateBindings();
    }

    private void ShowPieces() => Wheel!.ShowPieces(
        Model.GetWeights(WheelPieces.Get(_cycle.MiniGameRewardsId), Model.LuckyWheelSpinsCount + 1), Model.LuckyWheelCollectedIndices);
}
