namespace Drovane.DebugTools;

public sealed class DebugMenuView : ViewBase<DebugMenuViewModel>
{
    public override void OnOpen()
    {
        base.OnOpen();
        if (!DebugMenu.IsAllowed)
            Close();
    }

    public void RunWithParameters()
    {
        var fields = new List<TextInput>();
        Object.GetAllBelow(fields);
        Context?.RunWith(fields.ConvertAll(field => field.Text));
    }

    protected override void OnUpdate(float seconds)
    {
        base.OnUpdate(seconds);
        if (IsOpen && !Ui.IsTyping && Input.WentDown(Key.Back))
            Context?.GoBack();
    }
}
