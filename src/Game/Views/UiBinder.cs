namespace Drovane.Views;

/// <summary>Brings everything on screen up to date. Commands do it by themselves.</summary>
public static class UiBinder
{
    public static void UpdateAllBinders()
    {
        Scope.RefreshAll();
        Bus.Raise(new AllBindersUpdated());
    }
}

/// <summary>For widgets that show the player's state without a binding.</summary>
public readonly record struct AllBindersUpdated;
