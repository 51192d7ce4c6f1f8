using Drovane.Run;
using static Drovane.Model.Run.Perks.AddPerkCommand;

namespace Drovane.Screens.Run;

/// <summary>The Waiter's reels: a new level, and three plates to choose from.</summary>
public sealed class CoreGameLevelUpView : ViewBase<CoreGameLevelUpViewModel>
{
    private PerkSlotMachine Machine => Require<PerkSlotMachine>();

    public override void SetContext(object? context)
    {
        Machine.SetContext(context);
        base.SetContext(context);
    }

    public override void OnOpen()
    {
        base.OnOpen();
        Machine.Init(PerkSources.LevelUp);
    }

    public override void OnFocusLost(IViewBase openedView)
    {
        base.OnFocusLost(openedView);
        Machine.DestroyTooltips();
    }

    public void Reroll() => Machine.Reroll();

    public void TakeAll() => Machine.OnSelectAllClicked();

    public void Help() => Machine.OnClickHelp();

    public void OnShowActivePerks()
    {
        Machine.DestroyTooltips();
        Context!.ShowActivePerks = !Context.ShowActivePerks;
        UpdateBindings();
    }

    protected override void OnCloseAnimationDone()
    {
        base.OnCloseAnimationDone();
        // With the perk that was just taken.
        DrovaneLevelManager.Player?.OnLevelUp();
    }
}
