namespace Drovane.App;

/// <summary>Takes down every scene and what must not outlive a reload, then runs the start-up again.</summary>
public sealed class ReloadManager : IReloadManager
{
    private const string EmptyScene = "App/Empty";

    public bool IsReloading { get; private set; }

    public bool ServiceReady => true;

    public bool DestroyOnReload => false;

    /// <summary>The next start-up has begun.</summary>
    public void Reload() => IsReloading = false;

    public void Destroy() => IsReloading = false;

    public void ReloadGame(Action? whileClosed = null)
    {
        if (IsReloading)
            return;

        IsReloading = true;
        S.Log.Info("Reloading-----");
        if (S.PlayerModelManagerNakama is { } server)
            server.IsUploadsPrevented = true;
        S.NakamaService?.ServerClockReceived = false;
        ReloadAsync(whileClosed).WrapErrors();
    }

    private static async Task ReloadAsync(Action? whileClosed)
    {
        // Whoever asked for it may be in the middle of something.
        await Wait.Frame;
        S.AudioManager.StopAllMusic();
        await Scenes.Load(EmptyScene);
        await Wait.Frame;
        DontDestroyOnLoad.DestroyMarkedObjects();
        await Wait.Frame;
        whileClosed?.Invoke();
        ServiceLocator.Reset();
        await GameStart.LaunchAsync();
    }
}
