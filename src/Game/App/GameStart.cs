namespace Drovane.App;

/// <summary>The two ways to run the start-up's <see cref="LoadSteps"/>.</summary>
public static class GameStart
{
    private const string StartupScene = "App/Startup";

    /// <summary>As a player has it, and as every reload does: behind the loading screen, with a message if a step fails.</summary>
    /// <param name="prepare">Called once the player is loaded, before they are asked or shown anything.</param>
    public static async Task LaunchAsync(Action? prepare = null)
    {
        await Scenes.Load(StartupScene);
        await new GameTemplateLoader { Prepare = prepare }.StartAsync();
    }

    /// <summary>For tools and tests: brings the services up, shows nothing, and fails if a step does.</summary>
    public static Task RunAsync() => new GameTemplateLoader { IsWatched = false }.LoadAsync();
}
