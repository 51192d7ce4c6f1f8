using System.Text;

namespace Drovane.Model.Persistence;

/// <summary>
/// Keeps the player on this device. A change is turned into text in the next step, at most four times a second,
/// and encrypted and written behind the game. The copy before the last stays, and a damaged file is set aside.
/// </summary>
public class PlayerModelManagerOffline : AsyncServiceBase, IPlayerModelManager
{
    private const double SecondsBetweenSaves = 0.25;
    private const string NewerSuffix = ".newer";

    private readonly bool _tickLoadingProgressOnInit;
    private readonly SaveFile _file;
    private readonly string _plainFile;
    private readonly JsonPage _page = new(JsonSerialization.WithoutDefaults);
    private readonly Action _saveWhenDue;
    private double _lastSaveTime = double.MinValue;
    private bool _isSaveDue;
    private bool _isSaveCritical;
    private bool _isStarting;
    private bool _isFromPlainFile;

    /// <param name="fileName">Its extension is that of the plain file, which old installations have and nobody writes any more.</param>
    /// <param name="tickLoadingProgressOnInit">Loading moves the loading bar on.</param>
    public PlayerModelManagerOffline(string fileName, bool tickLoadingProgressOnInit = true)
    {
        _tickLoadingProgressOnInit = tickLoadingProgressOnInit;
        _plainFile = Path.Combine(Machine.DataFolder, fileName);
        _file = new SaveFile(Path.ChangeExtension(_plainFile, ".bin"));
        _saveWhenDue = SaveWhenDue;
    }

    public PlayerModel? PlayerModel { get; protected set; }

    /// <summary>What this start has found damaged. The player is to be told.</summary>
    public SaveLoss Loss { get; private set; }

    public override bool DestroyOnReload => false;

    /// <summary>What was saved last.</summary>
    protected string SavedText => _page.ToString();

    public override void Reload() => Flush();

    public override void Destroy() => Flush();

    public override void InitializeMain() { }

    /// <summary>
    /// Starts the session. A player who can't be started counts as damaged: then comes the previous copy, then the
    /// server's, and last a new player.
    /// </summary>
    public override async Task InitializeMainAsync()
    {
        await base.InitializeMainAsync();
        while (PlayerModel is not null && !TryStart())
        {
            SetAsideCurrentFile();
            PlayerModel = ReadFiles();
        }

        if (PlayerModel is null && Loss != SaveLoss.None)
        {
            PlayerModel = await LoadLastResort();
            if (PlayerModel is null || !TryStart())
                Loss = SaveLoss.Everything;
        }

        if (PlayerModel is null)
            StartNewPlayer();
        if (Loss != SaveLoss.None)
            Save();
    }

    public virtual void Save(bool isCritical = false)
    {
        if (PlayerModel is null || _isStarting)
            return;

        _isSaveCritical |= isCritical;
        if (_isSaveDue)
            return;

        _isSaveDue = true;
        MainThread.PostNext(_saveWhenDue);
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
        Loss = SaveLoss.None;
        // The files are older than the player in memory, and a reload must not take that progress away.
        if (_file.IsBehind && PlayerModel is { } unsaved)
        {
            PlayerModel = Parse(JsonSerialization.SerializeObject(unsaved));
            return Task.CompletedTask;
        }

        PlayerModel = null;
        PlayerModel = ReadFiles();
        // What this game doesn't know is gone from every copy that it writes.
        if (PlayerModel is not null && IsFromNewerGame(PlayerModel))
            SafeFile.KeepCopy(_isFromPlainFile ? _plainFile : _file.Path, NewerSuffix);
        return Task.CompletedTask;
    }

    /// <summary>A copy from elsewhere, asked for when none on this device is any good.</summary>
    protected virtual Task<PlayerModel?> LoadLastResort() => Task.FromResult<PlayerModel?>(null);

    /// <summary>The model has just been turned into text.</summary>
    protected virtual void OnSaved(bool isCritical) { }

    protected static PlayerModel? Parse(string json) => JsonSerialization.DeserializeDroppingNulls<PlayerModel>(json);

    // Only the first two numbers count: a smaller step never changes what is saved.
    protected static bool IsFromNewerGame(PlayerModel model) => Version.TryParse(model.ModelVersion, out var saved)
        && Version.Parse(Machine.Version) is var own && (saved.Major, saved.Minor).CompareTo((own.Major, own.Minor)) > 0;

    private PlayerModel? ReadFiles()
    {
        var isPlainNewer = File.Exists(_plainFile) && (!_file.Exists || _file.LastWriteTime <= File.GetLastWriteTimeUtc(_plainFile));
        return isPlainNewer ? ReadPlainFile() ?? ReadFile() : ReadFile() ?? ReadPlainFile();
    }

    private PlayerModel? ReadFile()
    {
        _isFromPlainFile = false;
        return _file.Read(data => ParseOrReport(() => SaveFile.Decode(data)));
    }

    private PlayerModel? ReadPlainFile()
    {
        _isFromPlainFile = true;
        return SafeFile.Read(_plainFile, data => ParseOrReport(() => Encoding.UTF8.GetString(data)));
    }

    private PlayerModel ParseOrReport(Func<string> readText)
    {
        try
        {
            return Parse(readText()) is { } player and not { CurrentCharacter: "", CharactersModel.Items: [] }
                ? player
                : throw new InvalidDataException("the file holds no player");
        }
        catch (Exception error)
        {
            ReportDamage(error);
            throw;
        }
    }

    protected void ReportDamage(Exception error)
    {
        Loss = SaveLoss.LatestProgress;
        S.Analytics.Error("playermodel", $"Assuming corrupt: {error.Message}").Send(includePlayerState: false);
    }

    private void SetAsideCurrentFile()
    {
        if (_isFromPlainFile && SafeFile.Exists(_plainFile))
            SafeFile.SetAside(_plainFile);
        else
            _file.SetAside();
    }

    private void StartNewPlayer()
    {
        PlayerModel = new PlayerModel();
        PlayerModel.InitializeNewPlayerModel();
        PlayerModel.StartSession(Machine.Version);
    }

    // Leaves no player behind when it fails, so that nothing half started is ever saved.
    private bool TryStart()
    {
        var player = PlayerModel!;
        PlayerModel? started = null;
        _isStarting = true;
        try
        {
            player.StartSession(Machine.Version);
            Rehearse();
            started = player;
        }
        catch (Exception error)
        {
            Log.Error("PlayerModelManagerOffline: the saved player can't be started", error);
            // If a new player fails as well, the game is at fault and not the save: this throws, and every file stays.
            StartNewPlayer();
            Rehearse();
            ReportDamage(error);
        }
        finally
        {
            PlayerModel = started;
            _isStarting = false;
        }

        started?.RegisterWallet();
        return started is not null;
    }

    private void Rehearse()
    {
        PlayerModel = Parse(JsonSerialization.SerializeObject(PlayerModel))!;
        SaveRehearsal.Play(PlayerModel);
    }

    private void SaveWhenDue()
    {
        if (!_isSaveDue)
            return;
        if (_isSaveCritical || Time.Clock.RealSeconds - _lastSaveTime >= SecondsBetweenSaves)
            SaveNow();
        else
            MainThread.PostNext(_saveWhenDue);
    }

    private void SaveNow()
    {
        var isCritical = _isSaveCritical;
        (_isSaveDue, _isSaveCritical) = (false, false);
        if (PlayerModel is not { } player)
            return;

        _lastSaveTime = Time.Clock.RealSeconds;
        player.LastSaveTime = Time.Clock.UtcNow;
        _page.Write(player);
        _file.Write(_page);
        OnSaved(isCritical);
    }
}
