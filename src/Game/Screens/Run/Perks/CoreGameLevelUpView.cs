using Drovane.Run;
using static Drovane.Model.Run.AddPerkCommand;

namespace Drovane.Screens.Run;

/// <summary>A new level, and three plates to choose from.</summary>
public sealed class CoreGameLevelUpView : PerkChoiceView<CoreGameLevelUpViewModel>
{
    public override void OnOpen()
    {
        base.OnOpen();
        Machine.Init(PerkSources.LevelUp);
    }

    protected override void OnCloseAnimationDone()
    {
        base.OnCloseAnimationDone();
        // With the perk that was just taken.
        DrovaneLevelManager.Player?.OnLevelUp();
    }
}
