using System.Collections.Concurrent;
using System.Text;

namespace Drovane.Foundation;

/// <summary>Preferences in memory, written on request to one JSON file. Sign-in tokens go to an encrypted file of their own.</summary>
public sealed class ConcurrentPlayerPrefs : IPlayerPrefs
{
    private const string FileName = "prefs.json";
    private const string SecretFileName = "prefs.bin";
    private static readonly HashSet<string> SecretKeys = ["nakamaSession", "nakamaSessionRefreshToken"];

    private readonly Lock _saving = new();
    private readonly string _folder;
    private readonly Encryption _cipher;
    private readonly ConcurrentDictionary<string, object> _values = [];
    private int _isSaveDue;
    private bool _isUnread;

    public ConcurrentPlayerPrefs() : this(Machine.DataFolder, new Encryption()) { }

    public ConcurrentPlayerPrefs(string folder, Encryption cipher)
    {
        _folder = folder;
        _cipher = cipher;
        LoadAll();
    }

    /// <summary>Changes last until the program ends, and the files stay as they are.</summary>
    public bool IsReadOnly { get; init; }

    public bool ServiceReady => true;

    public bool DestroyOnReload => false;

    private string SecretFilePath => Path.Combine(_folder, SecretFileName);

    public static string GetFilePath(string path) => Path.Combine(path, FileName);

    /// <summary>Deletes what is stored. The values in memory stay.</summary>
    public static void DeletePrefs()
    {
        SafeFile.Delete(GetFilePath(Machine.DataFolder));
        SafeFile.Delete(Path.Combine(Machine.DataFolder, SecretFileName));
    }

    public void SetBool(string key, bool value) => _values[key] = value;

    public bool GetBool(string key, bool defaultValue = false) => Get(key, defaultValue, value => value as bool?);

    public void SetInt(string key, int value) => _values[key] = (long)value;

    public int GetInt(string key, int defaultValue = 0) => Get(key, defaultValue, value => (int?)ToLong(value));

    public void SetLong(string key, long value) => _values[key] = value;

    public long GetLong(string key, long defaultValue = 0) => Get(key, defaultValue, ToLong);

    public void SetFloat(string key, float value) => _values[key] = value;

    public float GetFloat(string key, float defaultValue = 0f) => Get(key, defaultValue, value => (float?)ToDouble(value));

    public void SetString(string key, string? value) => _values[key] = value ?? "";

    public string GetString(string key, string defaultValue = "")
    {
        if (!_values.TryGetValue(key, out var value))
            return defaultValue;
        if (value is string text)
            return text;

        LogWrongKind(key, value);
        return defaultValue;
    }

    public void Save()
    {
        if (!IsReadOnly && !_isUnread && Interlocked.Exchange(ref _isSaveDue, 1) == 0)
            PoolWork.Run(() =>
            {
                Flush();
                return true;
            }).WrapErrors();
    }

    public void Flush()
    {
        lock (_saving)
        {
            // What changes from here on is written by the next one.
            if (Interlocked.Exchange(ref _isSaveDue, 0) == 0)
                return;

            try
            {
                SafeFile.Write(GetFilePath(_folder), Write(secret: false));
                if (SecretKeys.Any(_values.ContainsKey) || SafeFile.Exists(SecretFilePath))
                    SafeFile.Write(SecretFilePath, _cipher.Encrypt(Write(secret: true)));
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                Log.Error("ConcurrentPlayerPrefs: the preferences can't be written", error);
            }
        }
    }

    /// <summary>What couldn't be opened at the start may be there by now.</summary>
    public void Reload()
    {
        if (_isUnread)
            LoadAll();
    }

    public void Destroy() => Flush();

    public void DeleteAll() => _values.Clear();

    public void DeleteKey(string key) => _values.TryRemove(key, out _);

    public bool HasKey(string key) => _values.ContainsKey(key);

    private static long? ToLong(object value) => value switch
    {
        long whole => whole,
        float or double when ToDouble(value) is { } real && double.IsFinite(real) => (long)real,
        _ => null,
    };

    private static double? ToDouble(object value) => value switch
    {
        float real => real,
        double real => real,
        long whole => whole,
        _ => null,
    };

    private static void LogWrongKind(string key, object value) =>
        Log.Error($"ConcurrentPlayerPrefs: '{key}' holds a {value.GetType().Name}, which is of another kind than asked for");

    private T Get<T>(string key, T defaultValue, Func<object, T?> convert) where T : struct
    {
        if (!_values.TryGetValue(key, out var value))
            return defaultValue;
        if (convert(value) is { } converted)
            return converted;

        LogWrongKind(key, value);
        return defaultValue;
    }

    private byte[] Write(bool secret) => Encoding.UTF8.GetBytes(JsonSerialization.SerializeObject(
        _values.Where(entry => SecretKeys.Contains(entry.Key) == secret).ToDictionary()));

    private void LoadAll()
    {
        try
        {
            Load(GetFilePath(_folder), data => data);
            Load(SecretFilePath, data => _cipher.Decrypt(data));
            _isUnread = false;
        }
        catch (UnreadableFileException error)
        {
            Log.Error("ConcurrentPlayerPrefs: the defaults are used, and nothing is written over the stored preferences", error);
            _isUnread = true;
        }
    }

    private void Load(string path, Func<byte[], byte[]> open)
    {
        var stored = SafeFile.Read(path, data =>
            JsonSerialization.DeserializeObject<Dictionary<string, object?>>(Encoding.UTF8.GetString(open(data))));
        foreach (var (key, value) in stored ?? [])
            if (value is not null)
                _values[key] = value;
    }
}
