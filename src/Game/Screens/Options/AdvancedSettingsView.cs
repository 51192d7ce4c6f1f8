using Drovane.Services;

namespace Drovane.Screens.Options;

public sealed class AdvancedSettingsViewModel : ViewModelBase
{
    public IReadOnlyList<SettingsItemViewModel> PlayItems { get; } =
    [
        new("SettingsShowCoreGameUi", "ShowCoreGameUi", "Eye", defaultValue: true),
        new("SettingsSlowMotion", "SlowMotion", "Hourglass"),
        new("SettingsConfirmHardSpend", "ConfirmHardSpend", "Gem", defaultValue: true),
        new("SettingsVibrations", "Vibrations", "Spring", defaultValue: true),
        .. DesktopNotifications.IsAvailable
        ? [new(DesktopNotifications.AllowedPreference, "Reminders", "Bell")]
        : (SettingsItemViewModel[])[],
    ];

    public IReadOnlyList<SettingsItemViewModel> TouchItems { get; } =
    [
        new("SettingsLockControls", "LockControls", "Lock"),
        new("SettingsHideControls", "HideControls", "Glasses"),
        new("SettingsLeftHandedControls", "LeftHanded", "Hand"),
    ];
}

/// <summary>The switches that few will want.</summary>
public sealed class AdvancedSettingsView : ViewBase<AdvancedSettingsViewModel>;
