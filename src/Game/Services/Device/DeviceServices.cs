/*
 * Registers the legal pages, the word filter, the app events and the reminders with the locator.
 * The last two are components of one holder object and are started right after they are
 * registered.
 */
namespace Drovane.Services;

/// <summary>Brings up what stands between the game and the desktop.</summary>
public static class DeviceServices
{
    public static void Register()
    {
        ServiceLocator.Register<IGdprManager>(static () => new GdprManager());
        ServiceLocator.Register<IProfanityFilterService>(static () => new WordListProfanityFilterService());

        var holder = new SceneObject(nameof(DeviceServices));
        holder.Add(new DontDestroyOnLoad()).SetDestroyOnReload();
        holder.Add(new FullscreenMemory());
        ServiceLocator.Register(() => holder.Add(new FacebookService { DestroyOnReload = true })).Initialize();
        // Until Init has stored a platform, the service plans nothing.
        ServiceLocator.Register(() => holder.Add(new LocalNotificationService { DestroyOnReload = true })).Init(new DesktopNotifications());
    }
}
