using Drovane.Model.Features;

namespace Drovane.Services;

/// <summary>Counts how often the game is taken up.</summary>
public interface IAppEvents
{
    bool IsInitialized { get; }

    void Init(Action done);

    void ActivateApp();
}

/// <summary>Keeps the count in a file on this machine.</summary>
public sealed class AppEventsFile : IAppEvents
{
    private EventFile? _file;

    public bool IsInitialized => _file is not null;

    public void Init(Action done)
    {
        _file = new EventFile("Social");
        done();
    }

    public void ActivateApp() => _file?.Write("activate_app");
}

/// <summary>Reports each start and each return, while that is switched on.</summary>
public sealed class FacebookService : SceneService
{
    public IAppEvents Events { get; init; } = new AppEventsFile();

    public void Initialize()
    {
        if (!FeatureSwitch.IsEnabled("Facebook"))
            return;

        if (Events.IsInitialized)
            Events.ActivateApp();
        else
            Events.Init(InitCallback);
    }

    protected override void OnAppPause(bool paused)
    {
        if (!paused)
            Initialize();
    }

    private void InitCallback()
    {
        if (Events.IsInitialized)
            Events.ActivateApp();
        else
            S.Log.Warning("FacebookService: failed to initialize");
    }
}
