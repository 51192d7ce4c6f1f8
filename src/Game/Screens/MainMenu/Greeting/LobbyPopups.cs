using Drovane.Data;
using Drovane.Model;
using Drovane.Model.Features;
using Drovane.Model.LiveOps;
using Drovane.Model.MiniGames;
using Drovane.Model.Progression;
using Drovane.Screens.Heroes;
using Drovane.Screens.MiniGames;
using Drovane.Screens.Modes;
using Drovane.Screens.Season;
using Drovane.Services;

namespace Drovane.Screens.MainMenu;

/// <summary>
/// News for the player: what was won, what has ended, what is still to be collected. <see cref="GreetingSteps"/> has their order.
/// </summary>
public static class LobbyPopups
{
    /// <summary>A renovation was drawn, and the game closed before it was shown.</summary>
    public static LobbyPopup<string> DrawnUpgrade { get; } = new(static () => One(Player.UpgradesModel.UpgradeToBeLeveledUp))
    {
        Open = Upgrades.UpgradeLeveledUpView.OpenFor,
    };

    /// <summary>The event whose wheel has stopped on a prize that was never taken.</summary>
    public static LobbyPopup<string> EventWheelPrize { get; } = new(static () =>
        One(Player.LiveEventsModel.LastLuckyWheelReward is null ? null : Player.LiveEventsModel.LastLuckyWheelEventId))
    {
        Open = Events.LiveEventDetailsView.OpenForPendingSpin,
    };

    /// <summary>The season is over, and some of its rewards were never taken.</summary>
    public static LobbyPopup<SeasonalPassModel> SeasonLeftovers { get; } = new(static () =>
        If(Player.SeasonalPassModel, static pass => !pass.HasCollectedAllPassRewards()))
    {
        Open = static _ => S.ViewManager.Open<SeasonalPassAutoCollectView>(new SeasonalPassAutoCollectViewModel()),
        SilencesOffers = true,
    };

    public static LobbyPopup<SeasonalPassModel> SeasonBonus { get; } = new(static () =>
        If(Player.SeasonalPassModel, static pass => pass is { BonusRewardCanCollect: true, BonusRewardAmount: > 0 }))
    {
        Open = static _ => S.ViewManager.Open<SeasonalPassBonusRewardView>(new SeasonalPassBonusRewardViewModel()),
    };

    /// <summary>Each level reached whose reward waits.</summary>
    public static LobbyPopup<int> LevelUp { get; } = new(static () => [.. Player.PlayerLevelModel.CanCollectRewardForLevels])
    {
        // Events and the season don't run for a player who can't see them, and this level may be the one that opens them.
        Before = static _ => S.ModelCommandManager.Execute(new RefreshCalendarCommand()),
        Open = static _ => Progress.PlayerLevelUpView.OpenIfPlayerLeveledUp(),
    };

    /// <summary>Never due by itself: <see cref="WorldAnnouncement"/> shows it for a world.</summary>
    public static LobbyPopup<int> WorldUnlocked { get; } = new(static () => [])
    {
        Open = static world => S.ViewManager.Open<WorldUnlockedView>(new WorldUnlockedViewModel(world)),
    };

    public static LobbyPopup<SkinData> UnlockedSkin { get; } = new(UnlockableSkins)
    {
        Before = static skin => S.ModelCommandManager.Execute(new UnlockSkinCommand(skin.Owner, skin.Id)),
        Open = static skin => S.ViewManager.Open<UnlockSkinView>(new UnlockSkinViewModel(skin.Owner, skin.Id)),
    };

    /// <summary>Somebody else could go in Wick's place.</summary>
    public static LobbyPopup<PlayerModel> StartingHero { get; } = new(static () => If(Player,
        static _ => SelectStartingCharacterView.IsDue))
    {
        Open = static _ => S.ViewManager.Open<SelectStartingCharacterView>(new EmptyViewModel()),
    };

    /// <summary>The event with a wheel, for a player who has tickets.</summary>
    public static LobbyPopup<LiveEventModel> WheelTickets { get; } = new(static () =>
        Player.CurrencyInventory.GetAmount(CurrencyType.LuckyWheel) < 1 ? []
        : One(Player.LiveEventsModel.Events.Items.LastOrDefault(static one => one.LiveEventModelDetails is { HasLuckyWheel: true })))
    {
        OncePerGreeting = true,
        Open = static wheel => S.ViewManager.Open<Events.LiveEventDetailsView>(
            new Events.LiveEventDetailsViewModel(wheel.Id, openBecausePlayerHasTickets: true)),
    };

    /// <summary>The board game's event, when dice were earned.</summary>
    public static LobbyPopup<LiveEventModel> BoardGame { get; } = new(static () => HasDiceToClaim(Player.BoardGameModel)
        ? One(Player.LiveEventsModel.Events.Items.FirstOrDefault(static one => one.LiveEventData?.Category == "BoardGame"))
        : [])
    {
        OncePerStay = true,
        Open = static board => MiniGames.LiveEventBoardGameView.TryOpen(new Events.LiveEventItemViewModel(board.LiveEventData!)),
    };

    /// <summary>The tombola has stopped on a prize that was never taken.</summary>
    public static LobbyPopup<MiniGameEventModel> MiniGameWheelPrize { get; } = new(static () =>
        One(HasPendingPrize(Player.LiveOpsModel.MiniGameEventModel) ? Player.LiveOpsModel.MiniGameEventModel : null))
    {
        Open = static _ => MiniGameEventView.Open(MiniGameEventModelType.MiniGame, isAutoOpened: true),
    };

    /// <summary>The lobby game is over, and something of it was never taken.</summary>
    public static LobbyPopup<MiniGameEventModel> MiniGameLeftovers { get; } = Leftovers(MiniGameEventModelType.MiniGame);

    public static LobbyPopup<MiniGameEventModel> StallLeftovers { get; } = Leftovers(MiniGameEventModelType.GamifiedGacha);

    /// <summary>A new stall, or one where something waits.</summary>
    public static LobbyPopup<MiniGameEventModel> Stall { get; } = new(static () =>
        One(FeatureSwitch.IsUnlocked("GamifiedGachaEvent") && Player.LiveOpsModel.GamifiedGachaEventModel is { } stall
            && stall.ShouldOpenAuto() ? stall : null))
    {
        Open = static _ => MiniGameEventView.Open(MiniGameEventModelType.GamifiedGacha, isAutoOpened: true),
    };

    /// <summary>A new lobby game, or one where something waits.</summary>
    public static LobbyPopup<MiniGameEventModel> MiniGame { get; } = new(static () =>
        One(Player.LiveOpsModel.MiniGameEventModel is { } game && game.ShouldOpenAuto() ? game : null))
    {
        Open = static _ => MiniGameEventView.Open(MiniGameEventModelType.MiniGame, isAutoOpened: true),
    };

    private static PlayerModel Player => S.PlayerModel;

    /// <summary>For a popup that is due for one thing or none.</summary>
    public static IEnumerable<T> One<T>(T? item) where T : class => item is null or "" ? [] : [item];

    public static IEnumerable<T> If<T>(T item, Func<T, bool> isDue) => isDue(item) ? [item] : [];

    private static LobbyPopup<MiniGameEventModel> Leftovers(MiniGameEventModelType kind) => new(() =>
        One(Player.LiveOpsModel.GetMiniGameEvent(kind) is { } game && HasLeftovers(game) ? game : null))
    {
        Open = _ => S.ViewManager.Open<MiniGameEventAutoCollectView>(new MiniGameEventAutoCollectViewModel(kind)),
    };

    private static bool HasLeftovers(MiniGameEventModel game) => OnlineState.IsClockConfirmed && FeatureSwitch.IsUnlocked("MiniGameEvent")
        && FeatureSwitch.IsEnabled("MiniGameEvent.EndCycleAutoCollect") && game.IsCycleFinished() && !game.HasCollectedEverything();

    private static bool HasPendingPrize(MiniGameEventModel? game) =>
        OnlineState.IsClockConfirmed && FeatureSwitch.IsUnlocked("MiniGameEvent")
        && game is { IsActive: true, MiniGameEventData: not null, WheelModel.LastLuckyWheelReward: not null };

    private static bool HasDiceToClaim(BoardGameModel? board) =>
        FeatureSwitch.IsUnlocked("LiveEvents") && OnlineState.IsClockConfirmed && board?.NumberOfClaimableItems() > 0;

    // One that refuses to unlock must not be offered for ever.
    private static IEnumerable<SkinData> UnlockableSkins()
    {
        var seen = new HashSet<SkinData>();
        while (Player.SkinsModel.HasSkinsCanUnlock(null) && Player.SkinsModel.GetNextUnlockableSkin() is { } skin && seen.Add(skin))
            yield return skin;
    }
}
