/*
 * Keeps one flag, Disabled, and turns it into looks and answers. A change of the flag runs Show,
 * which tints, swaps widgets and blocks the button; while the object is inactive the change is
 * only stored, and OnEnabled catches up. A press goes through OnClick to IsDisabled and on to
 * Explain, which picks the kind of feedback. Owners that turn DisableButtonComponent off call
 * IsDisabled themselves and use its result to stop their action.
 */
namespace Drovane.Views;

public enum DisabledButtonFeedbackType
{
    None = 0,
    FlyingText = 1,
    Popup = 2,
    Tooltip = 3,
}

/// <summary>On a button: greys it out, and says why when it is pressed all the same.</summary>
public sealed class DisabledButton : Component
{
    /// <summary>
    /// Taken once, at the first Show, before any tint. Taking it again later could store
    /// DisabledColor as the original, and the image would stay grey.
    /// </summary>
    private Color? _originalColor;
    private string? _popupTitle;
    private string? _popupPicture;
    /// <summary>
    /// Frame of the last change in either direction, or -1 before the first one. While it is -1,
    /// OnEnabled leaves the look as it was authored.
    /// </summary>
    private long _disabledInFrame = -1;

    [Authored("How a press on the disabled button is answered.")] public DisabledButtonFeedbackType ButtonFeedbackType { get; set; }
    [Authored("Why it is disabled.")] public string? DisabledMessage { get; set; }
    [Authored("Off: the button stays as it is, and its owner asks IsDisabled.")] public bool DisableButtonComponent { get; init; } = true;
    [Authored("Tinted while it is disabled.")] public Image? DisabledImage { get; init; }
    [Authored("That tint.")] public Color DisabledColor { get; init; } = new(0.5f, 0.5f, 0.5f);
    [Authored("Seen only while it is enabled.")] public Widget? ShowWhenEnabled { get; init; }
    [Authored("Seen only while it is disabled.")] public Widget? ShowWhenDisabled { get; init; }

    [Authored("Whether it is disabled.")]
    public bool Disabled
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            _disabledInFrame = Time.Frame;
            if (Object is { ActiveInScene: true })
                Show();
        }
    }

    /// <summary>Why it is disabled, in one line. Null while it isn't.</summary>
    public string? Reason => Disabled ? _popupTitle ?? DisabledMessage : null;

    public void SetDisabled(bool disabled) => Disabled = disabled;

    public void SetDisabled(bool disabled, string? disabledMessage, DisabledButtonFeedbackType buttonFeedbackType)
    {
        // This may run Show at once, before the message is stored. That does no harm, because Show
        // doesn't read the message; it is read at a press.
        Disabled = disabled;
        DisabledMessage = disabledMessage;
        ButtonFeedbackType = buttonFeedbackType;
        // A title or picture from an earlier SetDisabledWithPopup must not turn up with this new
        // message, nor be returned by Reason.
        _popupTitle = null;
        _popupPicture = null;
    }

    /// <param name="disabled">Whether it is.</param>
    /// <param name="disabledTitle">Of the popup that says why.</param>
    /// <param name="disabledText">Why.</param>
    /// <param name="picture">The sprite or currency that the popup shows.</param>
    public void SetDisabledWithPopup(bool disabled, string disabledTitle, string disabledText, string? picture = null)
    {
        // Must come before the two fields are set, because this call clears both.
        SetDisabled(disabled, disabledText, DisabledButtonFeedbackType.Popup);
        _popupTitle = disabledTitle;
        _popupPicture = picture;
    }

    /// <summary>For the moment of a press: also tells the player why.</summary>
    public bool IsDisabled()
    {
        // Without a message the press is still refused, but nothing is shown.
        if (Disabled && !string.IsNullOrEmpty(DisabledMessage))
            Explain(DisabledMessage);
        return Disabled;
    }

    protected override void OnEnabled()
    {
        if (_disabledInFrame >= 0)
            Show();
    }

    // The press that has just disabled the button was a good one.
    protected override void OnClick(PointerEvent e)
    {
        // With DisableButtonComponent off, the owner asks IsDisabled, so answering here as well
        // would explain twice.
        if (DisableButtonComponent && _disabledInFrame != Time.Frame)
            IsDisabled();
    }

    private void Show()
    {
        if (DisabledImage is not null)
        {
            _originalColor ??= DisabledImage.Color;
            DisabledImage.Color = Disabled ? DisabledColor : _originalColor.Value;
        }

        ShowWhenEnabled?.Visible = !Disabled;
        ShowWhenDisabled?.Visible = Disabled;
        if (DisableButtonComponent)
            Get<Button>()?.Can = !Disabled;
    }

    private void Explain(string message)
    {
        // None matches no case, so the player gets no answer.
        switch (ButtonFeedbackType)
        {
            case DisabledButtonFeedbackType.FlyingText:
                S.FlyToUiManager?.AddFloatingTextToUi(message, Get<Widget>());
                break;
            case DisabledButtonFeedbackType.Popup:
                NotificationViewHelpers.OpenGenericNotTranslated(_popupTitle ?? Texts.Get("Generic.Info"), message, Texts.Get("Button.Ok"),
                    picture: _popupPicture);
                break;
            case DisabledButtonFeedbackType.Tooltip:
                S.TooltipManager?.ShowTooltip(null, message, Object);
                break;
        }
    }
}
