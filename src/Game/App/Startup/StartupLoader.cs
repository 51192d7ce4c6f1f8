namespace Drovane.App;

/// <summary>Begins the start-up as soon as its scene is there.</summary>
public sealed class StartupLoader : Component
{
    protected override void OnStart() => new GameTemplateLoader().StartAsync().WrapErrors();
}
