namespace Drovane.Services;

/// <summary>The one that writes how fast game time runs: not at all while anybody pauses it, else as slowly as anybody asks.</summary>
[Order(-1000)]
public partial class PauseService : SceneService
{
    private readonly List<IPauseProvider> _providers = [];

    /// <summary>The speed when nobody asks for less.</summary>
    public float TimeScale { get; set; } = 1f;

    /// <summary>Somebody else sets the speed for now. A pause still counts.</summary>
    public bool DisableTimeScaleWrites { get; set; }

    /// <summary>Makes the one of the game. It outlasts all scenes, up to a reload.</summary>
    public static void Create()
    {
        var holder = new SceneObject("PauseService", active: false);
        holder.Add(new PauseService { DestroyOnReload = true });
        holder.Add(new ServiceAutoRegister());
        holder.Add(new DontDestroyOnLoad()).SetDestroyOnReload();
        holder.Active = true;
    }

    public bool IsGamePaused
    {
        get
        {
            foreach (var provider in _providers)
                if (provider.IsPaused)
                    return true;

            return false;
        }
    }

    public void RegisterPauseProvider(IPauseProvider provider)
    {
        if (!_providers.Contains(provider))
            _providers.Add(provider);
    }

    public void UnregisterPauseProvider(IPauseProvider provider)
    {
        if (!_providers.Remove(provider))
            S.Log.Warning("PauseService: Trying to remove a non-existing provider");
    }

    protected override void OnUpdate(float seconds)
    {
        if (IsGamePaused)
            Time.Scale = 0f;
        else if (!DisableTimeScaleWrites)
            Time.Scale = SlowestRequest();
    }

    private float SlowestRequest()
    {
        var slowest = TimeScale;
        foreach (var provider in _providers)
            slowest = MathF.Min(slowest, provider.RequestedTimeScale);
        return slowest;
    }
}
