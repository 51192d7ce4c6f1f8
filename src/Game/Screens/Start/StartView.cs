namespace Drovane.Screens.Start;

/// <summary>Stands in for the menu: how the last run went, who the player is, and the way into the next run.</summary>
public sealed class StartView : ViewBase<StartViewModel>
{
    public override void Close(bool closedWithCloseButton)
    {
        if (closedWithCloseButton)
            AndroidBackButtonManager.AskToQuit();
        else
            base.Close(closedWithCloseButton);
    }
}
