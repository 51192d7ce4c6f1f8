namespace Drovane.Run.Hud;

// The timer of runs against the clock, and the touch controls.
public sealed partial class DrovaneGuiManager
{
    private long _shownSeconds = long.MinValue;

    [Authored("The timer.", Required = true)] public Widget? TimerContainer { get; init; }
    [Authored("Its time.", Required = true)] public Label? TimerLabel { get; init; }
    [Authored("Its picture.")] public Image? TimerIcon { get; init; }
    [Authored("The timer against a titan.")] public Label? TitanTimerLabel { get; init; }
    [Authored("For those who play by touch.")] public TouchControls? TouchControls { get; init; }
    [Authored("The button of heroes who dash.")] public DashAreaProto? ProtoButtonGroup { get; init; }
    [Authored("How long it was held.")] public Bar? ProtoChargeBar { get; init; }

    public void UpdateTimePlayedUi(long milliseconds)
    {
        var seconds = (milliseconds + 999) / 1000;
        if (seconds == _shownSeconds)
            return;

        _shownSeconds = seconds;
        var label = IsTitan ? TitanTimerLabel ?? TimerLabel! : TimerLabel!;
        label.Text = TimeHelpers.FormatTimeWatch(milliseconds);
    }

    public void UpdateTimerColor(Color color)
    {
        TimerLabel!.Color = color;
        if (TimerIcon is not null)
            TimerIcon.Color = color;
    }

    public void SetControlsActive(bool isActive) => TouchControls?.SetActive(isActive);

    public void HideJumpButton() => TouchControls?.HideJump();

    public void ActivateProto(bool isAimed)
    {
        if (ProtoButtonGroup is null)
            return;

        ProtoButtonGroup.DisableDashAim = !isAimed;
        ProtoButtonGroup.Object.Active = true;
        HideJumpButton();
    }

    /// <summary>0 hides the bar.</summary>
    public void SetProtoChargeBar(float amount)
    {
        if (ProtoChargeBar is not null)
            (ProtoChargeBar.Visible, ProtoChargeBar.Value) = (amount > 0f, amount);
    }

    private void InitTimer() => TimerContainer!.Visible = Event is { } row
        ? !IsTitan && (S.PlayerModel.LiveEventsModel.PlayedLiveEventModel is { CountTimePlayed: true } || row.MaxTimeInRun != "")
            && !(Category is "SpeedRun" or "BunnyTrack" or DamageEvent && Model is { CurrentRoomNumber: 0 })
            && (Category != "Gauntlet" || (Model is { } run && run.CurrentRoomNumber + 1 == run.RoomList.Count))
        : Maybe.PlayerModel is { IsTowerModePlayed: true } player && player.EndlessTowerModel.CanEnableCataclysmModifier();

    private void ShowTitanTimer(bool isShown)
    {
        if (TitanTimerLabel is not null)
            TitanTimerLabel.Visible = isShown;
    }
}
