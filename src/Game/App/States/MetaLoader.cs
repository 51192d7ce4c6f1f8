using System.Diagnostics;
using Drovane.Screens.MainMenu;
using Drovane.Screens.TopBar;

namespace Drovane.App;

/// <summary>Opens the menu as soon as its scene is there.</summary>
public sealed class MetaLoader : Component
{
    private const float SecondsBetweenLayouts = 0.1f;
    private const double ReadMsAStep = 1.5d;

    // Parts before the screens they stand in, so that no step has to read much.
    private static readonly string[] Layouts =
    [
        "CharacterItemDetailsView", "LoadoutView", "ShopWare", "ShopLargeWare", "ShopView", "EquipmentView", "PetsView",
            "WorldSelectionView",
        "LiveEventsView", "SeasonalPassView", "UpgradesView", "BingoMiniGame", "KeepsakeCarnivalMiniGame", "DiggingMiniGame",
            "WheelMiniGame",
        "MiniGameEventView", "LiveOpsEventDailyGiftView", "VaultView", "OnePlusOneOfferView", "EliteCardsShopView", "AdMegaboxView",
        "SeasonPassConfirmPurchaseView", "FuseView", "OpenRewardsView", "LeagueView", "GuildChatView",
    ];

    // Too large to be read before the player's eyes.
    private static readonly string[] LargeLayouts = ["ShopView", "EliteCardsShopView"];

    // The lists are full of them.
    private static readonly string[] Pictures = ["Run/Heroes/", "Run/Pets/", "Run/Weapons/", "Icons/", "Screens/Guilds/Emblems/"];

    protected override void OnStart() => Run(Open());

    // The lobby's own layouts and the largest others are read while the loading screen still stands.
    private IEnumerator<Wait> Open()
    {
        if (Maybe.GameStateManager is { } states)
        {
            foreach (var layout in LargeLayouts)
            {
                Assets.Template(layout);
                yield return Wait.Frame;
            }
            S.ViewManager.Prepare<MenuTopBarView>();
            yield return Wait.Frame;

            S.ViewManager.Prepare<MainMenuView>();
            yield return Wait.Frame;

            states.GoToState(new MainMenuState(), new ScreenFadeGameTransition(0.2f));
        }
        Run(ReadAhead());
    }

    // Little by little while the player looks around, so that no first press has to wait for all of a screen.
    private static IEnumerator<Wait> ReadAhead()
    {
        foreach (var layout in Layouts)
        {
            yield return Wait.Real(SecondsBetweenLayouts);
            if (Assets.Template(layout)?.Get<IViewBase>() is null)
                continue;

            yield return Wait.Frame;
            S.ViewManager.Prepare(layout);
        }

        var pictures = Assets.All("Sprite").Where(static id => Array.Exists(Pictures, id.StartsWith)).Select(Assets.Get<Sprite>);
        var others = Assets.All("View").Where(static id => id.StartsWith("Screens/", StringComparison.Ordinal)).Select(Assets.Template);
        var start = Stopwatch.GetTimestamp();
        // Each is read when its turn comes.
        foreach (var _ in pictures.Concat<object?>(others))
            if (Stopwatch.GetElapsedTime(start).TotalMilliseconds > ReadMsAStep)
            {
                yield return Wait.Frame;
                start = Stopwatch.GetTimestamp();
            }
    }
}
