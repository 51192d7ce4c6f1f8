namespace Drovane.Views;

/// <summary>Brings everything on screen up to date. Commands do it by themselves.</summary>
public static class UiBinder
{
    public static void UpdateAllBinders() => Scope.RefreshAll();
}
