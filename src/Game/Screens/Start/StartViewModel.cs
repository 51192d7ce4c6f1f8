using Drovane.App.States;
using Drovane.Model.Commands;
using Drovane.Model.Records;
using Drovane.Model.Rewards;
using Drovane.Model.Run;
using Drovane.Model.Run.Ending;
using Drovane.Model.Run.Entry;

namespace Drovane.Screens.Start;

public sealed class StartViewModel : ViewModelBase
{
    public StartViewModel() => CollectLastRun();

    /// <summary>Empty when none has just ended.</summary>
    public string LastRun { get; private set; } = "";

    public string LastRewards { get; private set; } = "";

    /// <summary>The drawing of the hero who is played.</summary>
    public string Hero => "Heroes/" + S.PlayerModel.CurrentCharacter;

    public string HeroName => S.Localization.GetText("Character.Name." + S.PlayerModel.CurrentCharacter);

    public string World => S.Localization.GetText($"Worlds.{NextWorld}.Name");

    public int Level => S.PlayerModel.PlayerLevelModel.Level;

    public long Coins => S.PlayerModel.CurrencyInventory.SoftAmount;

    public long Gems => S.PlayerModel.CurrencyInventory.HardAmount;

    public int Energy => S.PlayerModel.CurrencyInventory.EnergyAmount;

    // Who has not learned to walk yet does that first.
    private static int NextWorld => Tutorials.IsCompleted(Tutorials.Controls) ? Math.Max(S.PlayerModel.CurrentWorld, 1) : 0;

    public void OnPlay()
    {
        if (S.ModelCommandManager.Execute(new StartCoreGameCommand(null, skipFirstRoom: false, null, NextWorld, null)) == ModelCommandErrorType.Ok)
            S.GameStateManager.GoToState(new CoreGameLoadingState());
    }

    private void CollectLastRun()
    {
        if (S.PlayerModel.CoreGameModel is not { RoomList.Count: > 0 } run)
            return;

        S.ModelCommandManager.Execute(new CoreGameApplyBonusReward());
        if (run.RoomList.Count > 0)
            (LastRun, LastRewards) = Describe(run);
        if (run.CanCollectRunRewards)
            S.ModelCommandManager.Execute(new CollectCoreGameRewards());
        else
            S.ModelCommandManager.Execute(new RemoveCoreGameModelCommand());
    }

    private static (string Run, string Rewards) Describe(CoreGameModel run)
    {
        var texts = S.Localization;
        var rewards = run.CanCollectRunRewards ? run.CoreGameRewards?.Rewards ?? [] : [];
        return (texts.GetText("Start.LastRun{World}{Rooms}{All}", texts.GetText($"Worlds.{S.PlayerModel.PlayedWorld}.Name"), run.CurrentRoomNumber, run.RoomList.Count),
            string.Join("   ", rewards.Select(Describe)));
    }

    private static string Describe(RewardItemModel reward) =>
        $"{reward.Amount} {S.Localization.GetTextWithDefaultValue("Generic.Currency." + reward.Id, reward.Id)}";
}
