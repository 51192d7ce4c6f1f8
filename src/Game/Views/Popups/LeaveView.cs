namespace Drovane.Views;

/// <summary>Asks whether the run or the game is really to be left.</summary>
public sealed class LeaveView : ConfirmationView;
