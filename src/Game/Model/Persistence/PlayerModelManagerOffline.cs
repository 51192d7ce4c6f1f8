using System.Text;

namespace Drovane.Model.Persistence;

/// <summary>
/// Keeps the player on this device. A change is turned into text in the next step, at most four times a second,
/// and encrypted and written behind the game. The copy before the last stays, and an unreadable file is set aside.
/// </summary>
public class PlayerModelManagerOffline : AsyncServiceBase, IPlayerModelManager
{
    private const double SecondsBetweenSaves = 0.25;

    private readonly bool _tickLoadingProgressOnInit;
    private readonly SaveFile _file;
    private readonly string _plainFile;
    private double _lastSaveTime = double.MinValue;
    private bool _isSaveDue;
    private bool _isSaveCritical;

    /// <param name="fileName">Its extension is that of the plain file, which old installations have and nobody writes any more.</param>
    /// <param name="tickLoadingProgressOnInit">Loading moves the loading bar on.</param>
    public PlayerModelManagerOffline(string fileName, bool tickLoadingProgressOnInit = true)
    {
        _tickLoadingProgressOnInit = tickLoadingProgressOnInit;
        _plainFile = Path.Combine(Machine.DataFolder, fileName);
        _file = new SaveFile(Path.ChangeExtension(_plainFile, ".bin"));
    }

    public PlayerModel? PlayerModel { get; protected set; }

    public override bool DestroyOnReload => false;

    public override void Reload() => Flush();

    public override void Destroy() => Flush();

    public override void InitializeMain() { }

    /// <summary>Makes a new player when none was found, and starts the session.</summary>
    public override async Task InitializeMainAsync()
    {
        await base.InitializeMainAsync();
        if (PlayerModel is null)
        {
            PlayerModel = new PlayerModel();
            PlayerModel.InitializeNewPlayerModel();
        }

        PlayerModel.StartSession(Machine.Version);
    }

    public virtual void Save(bool isCritical = false)
    {
        if (PlayerModel is null)
            return;

        _isSaveCritical |= isCritical;
        if (_isSaveDue)
            return;

        _isSaveDue = true;
        MainThread.PostNext(SaveWhenDue);
    }

    public void Flush()
    {
        if (_isSaveDue)
            SaveNow();
        _file.WriteWaiting();
    }

    public virtual void Reset()
    {
        PlayerModel = null;
        _isSaveDue = false;
        _file.Delete();
        File.Delete(_plainFile);
    }

    protected override async Task InternalInitializeAsync()
    {
        await LoadJson();
        if (_tickLoadingProgressOnInit)
            TickProgress(1);
    }

    /// <summary>Reads the newer of the two files, and the other one if that can't be read.</summary>
    protected virtual Task LoadJson()
    {
        Flush();
        var isPlainNewer = File.Exists(_plainFile) && (!_file.Exists || _file.LastWriteTime <= File.GetLastWriteTimeUtc(_plainFile));
        PlayerModel = isPlainNewer ? ReadPlainFile() ?? ReadFile() : ReadFile() ?? ReadPlainFile();
        return Task.CompletedTask;
    }

    /// <summary>The model has just been turned into text.</summary>
    protected virtual void OnSaved(string json, bool isCritical) { }

    protected static PlayerModel? Parse(string json) => JsonSerialization.DeserializeObject<PlayerModel>(json);

    private PlayerModel? ReadFile() => _file.Read(data => ParseOrReport(() => Encoding.UTF8.GetString(S.Encryption.Decrypt(data))));

    private PlayerModel? ReadPlainFile() => SafeFile.Read(_plainFile, data => ParseOrReport(() => Encoding.UTF8.GetString(data)));

    private static PlayerModel? ParseOrReport(Func<string> readText)
    {
        try
        {
            return Parse(readText());
        }
        catch (Exception error)
        {
            S.Analytics.Error("playermodel", $"Assuming corrupt: {error.Message}").Send(includePlayerState: false);
            throw;
        }
    }

    private void SaveWhenDue()
    {
        if (!_isSaveDue)
            return;
        if (_isSaveCritical || Time.Clock.RealSeconds - _lastSaveTime >= SecondsBetweenSaves)
            SaveNow();
        else
            MainThread.PostNext(SaveWhenDue);
    }

    private void SaveNow()
    {
        var isCritical = _isSaveCritical;
        (_isSaveDue, _isSaveCritical) = (false, false);
        if (PlayerModel is not { } player)
            return;

        _lastSaveTime = Time.Clock.RealSeconds;
        player.LastSaveTime = Time.Clock.UtcNow;
        var json = JsonSerialization.SerializeObject(player, Newtonsoft.Json.Formatting.None, JsonSerialization.WithoutDefaults);
        _file.Write(json);
        OnSaved(json, isCritical);
    }
}
