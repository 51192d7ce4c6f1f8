using System.Security.Cryptography;
using System.Text;

namespace Drovane.Data;

/// <summary>Says where a prototype's document lies. Stands in the game's content under its own name.</summary>
public sealed class PrototypeDataConfiguration
{
    public string LocalResourcePath { get; set; } = "";
}

/// <summary>Gives a prototype its data: any type of document, from one text in the game's content.</summary>
public sealed class PrototypeDataLoader : SingletonSceneBehaviour<PrototypeDataLoader>
{
    private const string PrototypeDataKey = "PrototypeDataKey";
    private const string LastSeenHashKey = "lastSeenResourceJsonHashKey";

    private object? _gameData;
    private PrototypeDataConfiguration? _configuration;

    public PrototypeDataConfiguration Configuration => _configuration ??=
        JsonSerialization.DeserializeObjectFromResources<PrototypeDataConfiguration>(nameof(PrototypeDataConfiguration)) ?? new();

    /// <summary>Loaded at the first call. Later ones get the same document.</summary>
    public T GetData<T>() where T : class => (T)(_gameData ??= LoadLocalData<T>());

    private T LoadLocalData<T>() where T : class
    {
        var path = Configuration.LocalResourcePath;
        var text = Assets.Text(path) ?? throw new FileNotFoundException($"There is no text {path}");
        var hash = Convert.ToHexString(MD5.HashData(Encoding.UTF8.GetBytes(text)));
        var prefs = S.PlayerPrefs;
        if (prefs.GetString(LastSeenHashKey) == hash && prefs.HasKey(PrototypeDataKey))
        {
            S.Log.Info("Using saved proto data.");
            text = prefs.GetString(PrototypeDataKey);
        }
        else
        {
            prefs.SetString(PrototypeDataKey, text);
            prefs.SetString(LastSeenHashKey, hash);
            prefs.Save();
            S.Log.Info("Using resource proto data.");
        }
        return GameDataJson.Read<T>(text) ?? throw new InvalidDataException($"The text {path} holds no document");
    }
}
