using Drovane.App;
using Drovane.Autoplay;
using Drovane.Foundation;
using Drovane.Model;
using Drovane.Model.Features;
using Drovane.Model.LiveOps;
using Drovane.Model.Progression;
using Drovane.Model.Run;
using Drovane.Run;
using Drovane.Screens.MainMenu;

namespace Drovane.Bench.Worlds;

/// <summary>So many minutes a day until the last valve turns, with everything that gifts and the runs before have paid for.</summary>
internal sealed class Month(Headless world)
{
    private const double MinutesInTheLobby = 1.5d;
    private const double TooShortForARun = 3d;
    private const int FreeWing = 1;
    private const int TurnsOfARound = 5;
    private const int BossRoom = 20;
    private const double OneFold = 10_000d;

    // A Saturday evening.
    private static readonly DateTime Start = new(2027, 1, 2, 17, 0, 0, DateTimeKind.Utc);

    private readonly HashSet<string> _known = [];
    private double _minutes;
    private int _runs;
    private int _coinsEarned;
    private int _coinsLeft;

    private static PlayerModel Player => S.PlayerModel;

    public IEnumerable<PlayedRun> Play(double minutesADay, int days)
    {
        for (var day = 1; day <= days && !Player.HasCompletedStory(); day++)
        {
            world.Clock.UtcNow = Start.AddDays(day - 1);
            _coinsEarned = 0;
            if (day > 1)
                Settle();
            for (var end = _minutes + minutesADay - TooShortForARun; _minutes < end && !Player.HasCompletedStory();)
                yield return PlayRun(day);
        }
    }

    /// <summary>So many days more, for whoever has seen the story.</summary>
    public IEnumerable<PlayedRun> PlayOn(double minutesADay, int days)
    {
        var season = new Season();
        for (var day = 1; day <= days && Player.HasCompletedStory(); day++)
        {
            world.Clock.UtcNow = world.Clock.UtcNow.Date.AddDays(1) + Start.TimeOfDay;
            Settle();
            for (var end = _minutes + minutesADay - TooShortForARun; _minutes < end && season.Begin() is { } begun;)
                yield return Follow(season, begun, day);
        }
    }

    private PlayedRun Follow(Season season, Pastime begun, int day)
    {
        var (run, strength) = PlayToItsEnd();
        season.Count(begun, run.IsWon);
        run.Leisure = new(day, begun.Mode, run.IsWon, begun.GetStep?.Invoke(), strength, Shopper.Hero.Level, Shopper.Hero.Stars);
        return run;
    }

    private PlayedRun PlayRun(int day)
    {
        world.Await(GameEntry.OpenAsync(ChoosePlace()));
        var (run, strength) = PlayToItsEnd();
        run.After = Look(day, strength, run.World);
        return run;
    }

    // With the strength of the hero as he set out.
    private (PlayedRun Run, double Strength) PlayToItsEnd()
    {
        world.Until(() => Player.CoreGameModel is { StatsCalculator: not null });
        var stats = Player.CoreGameModel!.StatsCalculator!;
        var strength = (double)stats.GetBaseDamage(includeWeapon: true) * stats.GetHitPoints();
        var run = PlayedRun.Follow(world);
        if (run.Stuck is not null)
            LeaveRun();
        world.Until(() => Player.CoreGameModel is null && S.ViewManager.IsOpen<MainMenuView>());
        Settle();
        world.Clock.UtcNow += TimeSpan.FromMinutes(MinutesInTheLobby);
        _minutes += run.Minutes + MinutesInTheLobby;
        return (run, strength);
    }

    private Standing Look(int day, double strength, int wing)
    {
        var hero = Shopper.Hero;
        return new()
        {
            Day = day,
            Hours = _minutes / 60d,
            Wing = Player.GetLastStoryWorldUnlockedId(),
            Strength = strength,
            Staff = GetStaff(wing),
            HeroLevel = hero.Level,
            Stars = hero.Stars,
            Heroes = Player.CharactersModel.Items.Count,
            Pets = Player.PetCharactersModel.Items.Count,
            CoinsEarned = _coinsEarned,
            CoinsLeft = _coinsLeft,
            WaitsFor = GetMissing(hero),
            News = [.. GetAll().Where(_known.Add)],
        };
    }

    // Not always the newest wing: people come for events, for the pieces that hang in older wings, and for the Chimney.
    private string ChoosePlace()
    {
        var newest = Player.GetLastStoryWorldUnlockedId();
        var turn = _runs++ % TurnsOfARound;
        if (turn == 2 && FindEvent() is { } liveEvent)
            return liveEvent.Id;

        var place = turn switch
        {
            3 when newest > FreeWing => Shopper.FindWingWithPieces(newest, forStars: _runs % 2 == 0),
            4 when !Player.IsTowerLocked() => PlayerModel.TowerModeWorldId,
            _ => newest,
        };
        return $"{(StartCoreGameCommand.GetEnergyToStart(place) <= Player.CurrencyInventory.EnergyAmount ? place : FreeWing)}";
    }

    private static LiveEventModel? FindEvent() =>
        FeatureSwitch.IsUnlocked("LiveEvents") ? Player.LiveEventsModel.Events.Items.Find(CanBePlayed) : null;

    /// <summary>In rooms, now, and with the energy that is left.</summary>
    public static bool CanBePlayed(LiveEventModel liveEvent) => liveEvent.CanPlay && !liveEvent.HasEnded()
        && liveEvent.LiveEventData is { TabId: "Weekly" or "Special", WorldId: > 0 } row && S.GameData.GetRoomNumber(row.WorldId) > 0
        && row.EnergyCost <= Player.CurrencyInventory.EnergyAmount;

    private static void LeaveRun()
    {
        Player.CoreGameModel?.Abandoned = true;
        DrovaneLevelManager.Instance?.LevelLoader?.BackToMeta();
    }

    private void Settle()
    {
        S.ModelCommandManager.Execute(new RefreshCalendarCommand());
        GiftRound.Collect();
        Shopper.CollectRewards();
        _coinsEarned += Player.CurrencyInventory.SoftAmount - _coinsLeft;
        if (Player.HasCompletedStory())
            Season.TeachTeams();
        Shopper.Spend();
        _coinsLeft = Player.CurrencyInventory.SoftAmount;
        Shopper.ChooseCompany();
    }

    private static double GetStaff(int wing) => S.GameData.GetRoomData(wing, BossRoom) is { } room
        ? (1d + room.EnemyHpIncrease / OneFold) * (1d + room.EnemyDamageIncrease / OneFold)
        : 0d;

    private static string GetMissing(CharacterItemModel hero) =>
        hero.IsMaxLevel ? "nothing"
        : !hero.HasPlayerLevelNeeded ? "player level"
        : !hero.HasPromotionCurrency ? "references"
        : !hero.HasLvlUpCurrency ? "tea"
        : "coins";

    private static IEnumerable<string> GetAll() =>
        S.GameData.Features.Where(row => row is { Enabled: true, UnlockPlayerLevel: > 0 } && FeatureSwitch.IsUnlocked(row.Id))
            .Select(row => row.Id)
            .Concat(Enumerable.Range(1, Player.GetLastStoryWorldUnlockedId()).Select(wing => $"wing {wing}"))
            .Concat(Player.HasCompletedStory() ? ["the last valve"] : [])
            .Concat(Player.CharactersModel.Items.Select(hero => hero.Id))
            .Concat(Player.PetCharactersModel.Items.Select(pet => pet.Id));
}
