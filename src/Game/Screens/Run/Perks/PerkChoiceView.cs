namespace Drovane.Screens.Run;

/// <summary>A screen with the Waiter's reels and their buttons.</summary>
public abstract class PerkChoiceView<TModel> : ViewBase<TModel> where TModel : PerkSlotMachineViewModelBase
{
    protected PerkSlotMachine Machine => Require<PerkSlotMachine>();

    public override void SetContext(object? context)
    {
        Machine.SetContext(context);
        base.SetContext(context);
    }

    public override void OnFocusLost(IViewBase openedView)
    {
        base.OnFocusLost(openedView);
        Machine.DestroyTooltips();
    }

    public void OnShowActivePerks()
    {
        Machine.DestroyTooltips();
        Context!.ShowActivePerks = !Context.ShowActivePerks;
        UpdateBindings();
    }

    public void OnRerolled() => Machine.OnRerolled();

    public void TakeAll() => Machine.OnSelectAllClicked();

    public void TakeAny() => Machine.SelectRandomPerk();

    public void Help() => Machine.OnClickHelp();
}
