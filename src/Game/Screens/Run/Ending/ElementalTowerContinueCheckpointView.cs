namespace Drovane.Screens.Run;

public sealed class ElementalTowerContinueCheckpointView : ViewBase<ElementalTowerContinueCheckpointViewModel>;
