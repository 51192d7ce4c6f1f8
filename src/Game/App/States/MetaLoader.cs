namespace Drovane.App;

/// <summary>Opens the menu as soon as its scene is there.</summary>
public sealed class MetaLoader : Component
{
    protected override void OnStart() => S.GameStateManager?.GoToState(new MainMenuState(), new ScreenFadeGameTransition(0.2f));
}
