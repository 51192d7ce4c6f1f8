namespace Drovane.App;

/// <summary>Opens the menu as soon as its scene is there.</summary>
public sealed class MetaLoader : Component
{
    private const float SecondsBetweenLayouts = 0.2f;

    // They take longest to read.
    private static readonly string[] LargeLayouts =
    [
        "CharacterItemDetailsView", "LoadoutView", "ShopWare", "ShopLargeWare", "ShopView", "EquipmentView", "LiveEventsView",
        "SeasonalPassView", "EliteCardsShopView",
    ];

    protected override void OnStart()
    {
        S.GameStateManager?.GoToState(new MainMenuState(), new ScreenFadeGameTransition(0.2f));
        Run(ReadLayoutsAhead());
    }

    // One by one while the player looks around, so that no first press has to wait for all of a screen.
    private static IEnumerator<Wait> ReadLayoutsAhead()
    {
        foreach (var layout in LargeLayouts)
        {
            yield return Wait.Real(SecondsBetweenLayouts);
            Assets.Template(layout);
        }
    }
}
