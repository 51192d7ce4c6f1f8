using Drovane.Model.Commands;

namespace Drovane.Views;

/// <summary>Brings up everything that screens need. Once for each start and reload, after the player's commands.</summary>
public static class ViewServices
{
    public static void Register()
    {
        ServiceLocator.Register(static () => new ViewManager());
        ServiceLocator.Register(static () => new TooltipManager());
        ServiceLocator.Register(static () => new UiMarkerDatabase());
        AndroidBackButtonManager.Create();
        Scope.NumberText = static number => number switch
        {
            int n => n.FormatN0(),
            long n => n.FormatN0(),
            float n => n.FormatN(),
            _ => number.ToString(null, null),
        };
        Countdown.Format = static (milliseconds, form) => form switch
        {
            "Short" => TimeHelpers.FormatTime(milliseconds),
            "Seconds" => $"{(milliseconds + 999) / 1000}",
            _ => TimeHelpers.FormatTimeWatch(milliseconds),
        };
        if (Maybe.ModelCommandManager is ModelCommandManagerOffline commands)
        {
            // The commands outlive a reload.
            commands.BindersOutdated -= UiBinder.UpdateAllBinders;
            commands.BindersOutdated += UiBinder.UpdateAllBinders;
        }
    }
}
