namespace Drovane.Screens.Run;

/// <summary>Shows a new player the few keys that a run needs.</summary>
public sealed class ControlsView : ViewBase<ControlsViewModel>;

public sealed class ControlsViewModel : ViewModelBase;
