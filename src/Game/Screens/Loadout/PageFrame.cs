using Drovane.Screens.TopBar;

namespace Drovane.Screens.Loadout;

/// <summary>A place with the top bar, on which another view lies as its page. The page leaves and comes back with it.</summary>
public abstract class PageFrame<TModel> : ViewBase<TModel> where TModel : class
{
    private IViewBase? _page;

    public override bool NeedInitTopMenuBar => true;

    public override void Close(bool closedWithCloseButton)
    {
        ClosePage();
        base.Close(closedWithCloseButton);
    }

    public override void OnClose()
    {
        ClosePage();
        base.OnClose();
    }

    protected TView? OpenPage<TView>(ViewModelBase model) where TView : class, IViewBase
    {
        ClosePage();
        _page = S.ViewManager.Open(typeof(TView).Name, model, host: this);
        return _page as TView;
    }

    protected override void OnDisabled()
    {
        ClosePage();
        base.OnDisabled();
    }

    protected override void SetupTopMenuBar(MenuTopBarViewModel model)
    {
        model.ShowEnergyBar = false;
        model.ShowTitle = model.ShowHard = model.ShowSoft = model.HideOptionsButton = true;
    }

    protected void ClosePage()
    {
        var page = _page;
        _page = null;
        if (page is { IsOpen: true })
            S.ViewManager.Close(page.ViewName);
    }
}
