using Drovane.Autoplay;
using Drovane.Model.Run;
using Drovane.Screens.Events;
using Drovane.Screens.Modes;

namespace Drovane.GameTests.Screens;

/// <summary>Screens that say something else for each row of a table are opened with every row.</summary>
public sealed class TableTextTests
{
    [Theory]
    [InlineData("en-US")]
    [InlineData("de-DE")]
    [InlineData("ru-RU")]
    public void Wings_trials_and_events_fit_their_papers(string language)
    {
        using var game = new TestGame("Maxed Out");
        S.Localization.SetLanguage(language);
        game.Restart();
        SortedSet<string> faults = [];

        foreach (var wing in S.GameData.Perks.Select(static row => row.UnlockedAtWorld).Where(static wing => wing > 0).Distinct())
            Read(game.Open<WorldUnlockedView>(new WorldUnlockedViewModel(wing)));
        foreach (var row in S.GameData.Trials)
            Read(game.Open<TrialDetailsView>(new TrialDetailsViewModel(row.WorldId, (TrialDifficulty)row.Difficulty, false, false)));
        foreach (var row in S.GameData.LiveEvents.Where(S.PlayerModel.LiveEventsModel.CanShowEvent).ToList())
            Read(game.Open<LiveEventsView>(new LiveEventsViewModel(row)));

        Assert.Empty(faults);

        void Read(IViewBase view)
        {
            game.Run(0.1);
            faults.UnionWith(TextCheck.Faults(view));
            view.ForceClose();
            game.Run(0.3);
        }
    }
}
