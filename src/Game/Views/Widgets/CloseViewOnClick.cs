namespace Drovane.Views;

/// <summary>On the root of a popup: a click beside everything closes it.</summary>
public sealed class CloseViewOnClick : Component
{
    protected override void OnClick(PointerEvent e)
    {
        if (e.Over == Object)
            Get<IViewBase>()?.Close();
    }
}
