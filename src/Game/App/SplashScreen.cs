namespace Drovane.App;

/// <summary>The game's name, over the first moments of the start-up.</summary>
public sealed class SplashScreen : Canvas
{
    private const float GrowSeconds = 0.5f;
    private const float LongestStaySeconds = 1f;
    private const float FadeSeconds = 0.4f;

    [Authored("What grows.", Required = true)] public Widget? Logo { get; init; }

    /// <summary>Done when the logo stands still, so that loading can't make it stutter. It leaves by itself.</summary>
    public static async Task ShowAsync()
    {
        var splash = Assets.Template("App/SplashScreen")!.Copy().Require<SplashScreen>();
        splash.Object.Keep();
        await Wait.For(Tween.Scale(splash.Logo!.Object, 0.7f, GrowSeconds).From().Ease(Ease.OutBack));
        splash.Run(splash.Leave());
    }

    private IEnumerator<Wait> Leave()
    {
        var until = Time.Real + LongestStaySeconds;
        while (Time.Real < until && Maybe.GameStateManager?.CurrentState is null)
            yield return Wait.Frame;

        yield return Wait.For(Tween.Fade(Object, 0f, FadeSeconds));

        Object.Destroy();
    }
}
