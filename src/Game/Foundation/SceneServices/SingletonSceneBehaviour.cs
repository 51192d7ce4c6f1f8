namespace Drovane.Foundation;

/// <summary>A component of which there is one. Make it with a <see cref="SingletonLoader"/>.</summary>
public abstract class SingletonSceneBehaviour<T> : Component where T : SingletonSceneBehaviour<T>
{
    private static T? _instance;

    /// <summary>Null, with an error in the log, when there is none.</summary>
    public static T? Instance
    {
        get
        {
            if (_instance.Exists())
                return _instance;

            _instance = Scenes.First<T>();
            if (_instance is null)
                Log.Error($"Instance of {typeof(T).Name} not found, maybe you forgot to load it in SingletonLoader?");
            return _instance;
        }
    }
}
