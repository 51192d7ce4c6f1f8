using Drovane.Model.Commands;
using Drovane.Model.Records;
using Drovane.Model.Run;
using Drovane.Run.Flow;
using Drovane.Screens.Run;

namespace Drovane.Screens.Start;

public sealed class StartViewModel : ViewModelBase
{
    public StartViewModel() => CollectLastRun();

    /// <summary>Empty when none has just ended.</summary>
    public string LastRun { get; private set; } = "";

    public IReadOnlyList<LootCell> LastRewards { get; private set; } = [];

    /// <summary>The drawing of the hero who is played.</summary>
    public string Hero => "Heroes/" + S.PlayerModel.CurrentCharacter;

    public string HeroName => S.Localization.GetText("Character.Name." + S.PlayerModel.CurrentCharacter);

    public string World => S.Localization.GetText($"Worlds.{NextWorld}.Name");

    public bool HasEarlier => NextWorld > 1;

    public bool HasLater => NextWorld > 0 && NextWorld < S.PlayerModel.GetLastStoryWorldUnlockedId();

    /// <summary>In energy.</summary>
    public int Price => StartCoreGameCommand.GetEnergyToStart(NextWorld);

    public bool CanPlay => Energy >= Price;

    public int Level => S.PlayerModel.PlayerLevelModel.Level;

    public long Coins => S.PlayerModel.CurrencyInventory.SoftAmount;

    public long Gems => S.PlayerModel.CurrencyInventory.HardAmount;

    public int Energy => S.PlayerModel.CurrencyInventory.EnergyAmount;

    // Who has not learned to walk yet does that first.
    private static int NextWorld => Tutorials.IsCompleted(Tutorials.Controls) ? Math.Max(S.PlayerModel.CurrentWorld, 1) : 0;

    public void OnEarlier() => S.ModelCommandManager.Execute(new SelectWorldCommand(NextWorld - 1));

    public void OnLater() => S.ModelCommandManager.Execute(new SelectWorldCommand(NextWorld + 1));

    public void OnPlay()
    {
        if (S.ModelCommandManager.Execute(new StartCoreGameCommand(NextWorld)) == ModelCommandErrorType.Ok)
            S.GameStateManager.GoToState(new CoreGameLoadingState());
    }

    private void CollectLastRun()
    {
        if (S.PlayerModel.CoreGameModel is not { RoomList.Count: > 0 } run)
            return;

        S.ModelCommandManager.Execute(new CoreGameApplyBonusReward());
        var isNextWingNew = run.CurrentRoomNumber >= run.RoomList.Count
            && S.PlayerModel.PlayedWorld == NextWorld && NextWorld + 1 == S.PlayerModel.GetLastStoryWorldUnlockedId();
        Describe(run);
        S.ModelCommandManager.Execute(run.CanCollectRunRewards ? new CollectCoreGameRewards() : new RemoveCoreGameModelCommand());
        if (isNextWingNew)
            OnLater();
    }

    // The room in which a run begins is not counted.
    private void Describe(CoreGameModel run)
    {
        var world = S.Localization.GetText($"Worlds.{S.PlayerModel.PlayedWorld}.Name");
        LastRun = S.Localization.GetText("Start.LastRun{World}{Rooms}{All}", world, Math.Max(run.CurrentRoomNumber - 1, 0), run.RoomList.Count - 1);
        LastRewards = [.. (run.CanCollectRunRewards ? run.CoreGameRewards?.Rewards ?? [] : []).Select(LootCell.Of)];
    }
}
