namespace Drovane.App;

/// <summary>The two ways to run the start-up's <see cref="LoadSteps"/>.</summary>
public static class GameStart
{
    public const string StartupScene = "App/Startup";

    /// <summary>
    /// As a player has it, and as every reload does: on to the menu or the run, or to a message if a step fails.
    /// Done as soon as the start-up is under way.
    /// </summary>
    public static async Task LaunchAsync() => await Scenes.Load(StartupScene);

    /// <summary>For tools and tests: brings the services up, shows nothing, and fails if a step does.</summary>
    public static Task RunAsync() => new GameTemplateLoader { IsWatched = false }.LoadAsync();
}
