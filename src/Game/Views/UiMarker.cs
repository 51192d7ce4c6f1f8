namespace Drovane.Views;

/// <summary>Gives a place on the screen a name: rewards fly to it, the tutorial points at it.</summary>
public sealed class UiMarker : Component
{
    private UiMarkerDatabase? _database;

    [Authored("The name, such as that of a currency.")] public string MarkerId { get; set; } = "";

    protected override void OnEnabled()
    {
        _database = S.MarkerDatabase;
        _database?.AddMarker(this);
    }

    protected override void OnDisabled() => _database?.DeleteMarker(this);
}

/// <summary>Finds named places that can be seen now.</summary>
public sealed class UiMarkerDatabase : IService
{
    private readonly List<UiMarker> _markers = [];

    public bool ServiceReady => true;

    public bool DestroyOnReload => true;

    public void AddMarker(UiMarker marker) => _markers.Add(marker);

    public void DeleteMarker(UiMarker marker) => _markers.Remove(marker);

    /// <summary>Where several have the name, the one that appeared last.</summary>
    public SceneObject? GetMarker(string id) => _markers.FindLast(marker => marker.MarkerId == id)?.Object;

    public void Reload() { }

    public void Destroy() { }
}
