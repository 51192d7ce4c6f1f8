using Drovane.Data;

namespace Drovane.Screens.Tutorial;

/// <summary>Says something, perhaps with a frame around what is meant, until the player presses anywhere. A framed button works.</summary>
public sealed class TutorialActionText(TutorialManager manager, TutorialData step) : TutorialAction(manager, step)
{
    private const string TapToContinue = "TapToContinue";
    private const string TapToContinueDisableButton = "TapToContinueDisableButton";

    private Button? _buttonDisabled;
    private TutorialButtonPressedListener? _listener;
    private TutorialUi? _layer;

    public override void Start()
    {
        if (TutorialStep.Param2 is not (TapToContinue or TapToContinueDisableButton))
        {
            End();
            return;
        }

        // A popup is waited out; what lies under another screen is not framed.
        var isPopupOpen = S.ViewManager.GetTopView() is { ViewType: ViewType.Popup };
        var target = GetMarker(TutorialStep.Param3) is { } marked && (isPopupOpen || !TutorialUi.IsCovered(marked)) ? marked : null;
        if (TutorialStep.Param2 == TapToContinueDisableButton && target is Button { Can: true } button)
        {
            _buttonDisabled = button;
            button.Can = false;
        }
        else if (target is Button { Can: true } framed)
            _listener = new(framed, End);
        _layer = Manager.GetTutorialUi();
        _layer.Show(new(target, TutorialStep.Param1, TutorialStep.Param4) { LetsPress = _listener is not null, OnTap = End });
    }

    public override void Release()
    {
        _buttonDisabled?.Can = true;
        _listener?.Dispose();
        _layer.OrNull()?.Hide();
    }
}
