using System.Runtime.CompilerServices;

namespace Drovane.Foundation;

/// <summary>The one registry of services, keyed by the type they are asked for. Main thread only.</summary>
public static class ServiceLocator
{
    private static readonly Dictionary<Type, IService> Services = [];

    /// <summary>
    /// Registers what the factory makes. Without <paramref name="replace"/> a service that is already there stays,
    /// and is told to reload if it outlives reloads.
    /// </summary>
    public static T Register<T>(Func<T> serviceInstanceFunc, bool replace = false) where T : class, IService =>
        (T)Register(serviceInstanceFunc, typeof(T), replace);

    public static IService Register(Func<IService> serviceInstanceFunc, Type serviceType, bool replace = false)
    {
        if (replace || !Services.TryGetValue(serviceType, out var present))
            return Services[serviceType] = serviceInstanceFunc();

        if (!present.DestroyOnReload)
            ReloadSurvivor(present, serviceType);
        return present;
    }

    public static bool HasService<T>() where T : class, IService => HasService(typeof(T));

    public static bool HasService(Type serviceType) => Services.ContainsKey(serviceType);

    public static T? Get<T>() where T : class, IService => (T?)Get(typeof(T));

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static IService? Get(Type serviceType) => Services.GetValueOrDefault(serviceType);

    /// <summary>A service by what it can do, for those who must not name its class.</summary>
    public static T? Find<T>() where T : class => Services.Values.OfType<T>().FirstOrDefault();

    /// <summary>Forgets the service without destroying it.</summary>
    public static void Remove<T>() where T : class, IService => Remove(typeof(T));

    public static void Remove(Type type) => Services.Remove(type);

    /// <summary>Destroys and forgets every service that doesn't outlive a game reload.</summary>
    public static void Reset()
    {
        foreach (var (type, service) in Services.Where(entry => entry.Value.DestroyOnReload).ToList())
        {
            service.Destroy();
            Services.Remove(type);
        }
    }

    /// <summary>Destroys and forgets every service, the youngest first: the game is closed.</summary>
    public static void DestroyAll()
    {
        foreach (var service in Services.Values.Reverse().Distinct().ToList())
            service.Destroy();
        Services.Clear();
    }

    /// <summary>Forgets everything, for the next program of a test.</summary>
    internal static void Clear() => Services.Clear();

    private static void ReloadSurvivor(IService service, Type serviceType)
    {
        try
        {
            service.Reload();
        }
        catch (NotSupportedException)
        {
            Log.Error($"Service {serviceType.Name} was reloaded even though it does not support it.");
        }
    }
}
