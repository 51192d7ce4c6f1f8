namespace Drovane.DebugTools;

public sealed class DebugMenuView : ViewBase<DebugMenuViewModel>
{
    public override void OnOpen()
    {
        base.OnOpen();
        if (!DebugMenu.IsAllowed)
            Close();
    }

    protected override void OnUpdate(float seconds)
    {
        base.OnUpdate(seconds);
        if (IsOpen && !Ui.IsTyping && Input.WentDown(Key.Backspace))
            Context?.GoBack();
    }
}
