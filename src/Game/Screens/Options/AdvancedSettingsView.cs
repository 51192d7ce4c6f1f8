using Drovane.Services;

namespace Drovane.Screens.Options;

public sealed class AdvancedSettingsViewModel : ViewModelBase
{
    public IReadOnlyList<SettingsItemViewModel> Items { get; } =
    [
        new("SettingsShowCoreGameUi", "ShowCoreGameUi", "Eye", defaultValue: true),
        new("SettingsSlowMotion", "SlowMotion", "Hourglass"),
        new("SettingsConfirmHardSpend", "ConfirmHardSpend", "Gem", defaultValue: true),
        new("SettingsVibrations", "Vibrations", "Spring", defaultValue: true),
        .. DesktopNotifications.IsAvailable
        ? [new(DesktopNotifications.AllowedPreference, "Reminders", "Bell")]
        : (SettingsItemViewModel[])[],
        // For whoever plays by touch: the system doesn't reliably tell whether there is such a screen.
        .. !Input.WasTouched ? [] : (SettingsItemViewModel[])
        [
            new("SettingsLockControls", "LockControls", "Lock"),
            new("SettingsHideControls", "HideControls", "Glasses"),
            new("SettingsLeftHandedControls", "LeftHanded", "Hand"),
        ],
    ];
}

/// <summary>How it plays: a page of the settings.</summary>
public sealed class AdvancedSettingsView : ViewBase<AdvancedSettingsViewModel>;
