using Drovane.Model.Run;
using Drovane.Run.Servants;

namespace Drovane.Run.Flow;

/// <summary>For rooms that are played without the game around them: all goes on as if the player had left each screen at once.</summary>
internal sealed class NoRunScreens : IRunScreens
{
    public void Pause(bool showHomeButton, bool disableCountDown, Action goHome) { }

    public Task WaitForPauseToEnd() => Task.CompletedTask;

    public Task CountDownToPlay() => Task.CompletedTask;

    public Task<bool> OfferContinue(string adPlacement) => Task.FromResult(false);

    public Task<AfterRun> ShowEnd(EndCoreGameCommand.Result result) => Task.FromResult(default(AfterRun));

    public Task ChooseStartPerk(AddPerkCommand.PerkSources source) => Task.CompletedTask;

    public void ChooseLevelUpPerk(int level) { }

    public Task PreloadAsync() => Task.CompletedTask;

    public void Release() { }

    public void ChooseEventStartingPerks() { }

    public void ChooseTeamHeroPerk() { }

    public void MeetServant(ServantType servant, Action then) => then();

    public void ChooseGauntletReward() { }

    public void ShowRunStopped(string titleId, string textId, Action then) => then();

    public void OfferAfterInterstitial() { }

    public void ShowControls() { }
}
