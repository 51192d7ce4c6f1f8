namespace Drovane.Screens.Run;

/// <summary>Asks whether the run is really to be left.</summary>
public sealed class LeaveRunView : ConfirmationView;
