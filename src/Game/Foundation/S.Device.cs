using Drovane.Services;

namespace Drovane.Foundation;

public static partial class S
{
    public static IProfanityFilterService? ProfanityFilter => ServiceLocator.Get<IProfanityFilterService>();

    public static IGdprManager? GdprManager => ServiceLocator.Get<IGdprManager>();

    public static LocalNotificationService? LocalNotificationService => ServiceLocator.Get<LocalNotificationService>();
}
