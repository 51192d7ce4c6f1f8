namespace Drovane.GameTests.Foundation;

/// <summary>A data folder, a clock, a log and services for one test, all gone afterwards.</summary>
public sealed class QuietWorld : IDisposable
{
    private readonly IClock _clockBefore = Time.Clock;
    private readonly string _folderBefore = Machine.DataFolder;
    private readonly List<Type> _services = [];

    public QuietWorld()
    {
        Time.Clock = Clock;
        Machine.DataFolder = Folder;
        Log.Add(Keep);
    }

    public ManualClock Clock { get; } = new();

    public string Folder { get; } = Directory.CreateTempSubdirectory("drovane-test").FullName;

    public List<string> Errors { get; } = [];

    /// <summary>A path in the data folder.</summary>
    public string PathOf(string name) => Path.Combine(Folder, name);

    public T Add<T>(T service) where T : class, IService
    {
        _services.Add(typeof(T));
        return ServiceLocator.Register(() => service, replace: true);
    }

    public void Dispose()
    {
        Log.Remove(Keep);
        Time.Clock = _clockBefore;
        Machine.DataFolder = _folderBefore;
        _services.ForEach(ServiceLocator.Remove);
        Directory.Delete(Folder, recursive: true);
    }

    private void Keep(Engine.LogLevel level, string text)
    {
        if (level == Engine.LogLevel.Error)
            Errors.Add(text);
    }
}
