namespace Drovane.Foundation;

/// <summary>Small settings and flags that outlive a run of the program. Any thread may use them.</summary>
public interface IPlayerPrefs : IService
{
    void SetBool(string key, bool value);

    bool GetBool(string key, bool defaultValue = false);

    void SetInt(string key, int value);

    int GetInt(string key, int defaultValue = 0);

    void SetLong(string key, long value);

    long GetLong(string key, long defaultValue = 0);

    void SetFloat(string key, float value);

    float GetFloat(string key, float defaultValue = 0f);

    void SetString(string key, string? value);

    string GetString(string key, string defaultValue = "");

    /// <summary>Has the values written to disk soon. The game doesn't wait for it. Unsaved ones live in memory only.</summary>
    void Save();

    /// <summary>Returns once all that was to be saved is on the disk: the program may end now.</summary>
    void Flush();

    void DeleteAll();

    void DeleteKey(string key);

    bool HasKey(string key);
}
