namespace Drovane.Screens.Options;

/// <summary>Sound, picture, and the player's entry in the guest book.</summary>
public sealed class SettingsView : ViewBase<SettingsViewModel>;
