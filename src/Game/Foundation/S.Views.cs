namespace Drovane.Foundation;

public static partial class S
{
    public static ViewManager ViewManager => Get<ViewManager>();

    /// <summary>Null where there are no screens, as in a room under test.</summary>
    public static TooltipManager? TooltipManager => ServiceLocator.Get<TooltipManager>();

    /// <summary>Null where there are no screens, as in a room under test.</summary>
    public static UiMarkerDatabase? MarkerDatabase => ServiceLocator.Get<UiMarkerDatabase>();
}
