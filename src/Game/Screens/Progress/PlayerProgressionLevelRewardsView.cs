using Drovane.Screens.TopBar;

namespace Drovane.Screens.Progress;

/// <summary>The gifts for the player's levels: a free row, and three that are bought for each group of levels.</summary>
public sealed class PlayerProgressionLevelRewardsView : ViewBase<PlayerProgressionLevelRewardsViewModel>
{
    private const string TutorialId = "PlayerLevelProgressionMultiPage";
    private const float GlideSeconds = 0.3f;

    private object? _shown;

    [Authored("The levels.", Required = true)] public ItemList? Levels { get; init; }

    public override bool NeedInitTopMenuBar => true;

    public override string? OverrideTitle => Texts.Get("Levels.Title");

    public override void Init()
    {
        base.Init();
        _shown = null;
    }

    public override void SetContext(object? context)
    {
        base.SetContext(context);
        FollowNext();
    }

    public override void BindersUpdated()
    {
        base.BindersUpdated();
        FollowNext();
    }

    public void OnTabChanged()
    {
        var group = GetBelow<Tabs>()!.SelectedIndex;
        if (group < 0 || group == Context!.SelectedTab)
            return;

        Context.ChangeTab(group);
        _shown = Context.Next;
        Levels!.Rewind();
    }

    protected override void SetupTopMenuBar(MenuTopBarViewModel model)
    {
        model.ShowEnergyBar = false;
        model.HideOptionsButton = true;
        model.ShowTitle = Context!.Groups.Count == 0;
    }

    private void FollowNext()
    {
        Levels!.CanDrag = S.PlayerModel.PlayerProgressionLevelRewardsModel.HasCollectedAtLeastOne
            || S.TutorialManager?.HasCompletedTutorial(TutorialId) != false;
        if (Context?.Next is { } next && next != _shown)
            ShowAsync(next, _shown is null ? 0f : GlideSeconds).WrapErrors();
    }

    private async Task ShowAsync(object level, float seconds)
    {
        _shown = level;
        await Wait.Frames(2).Within(Lifetime);
        if (Levels!.IndexOf(level) is >= 0 and var index)
            Levels.ScrollTo(Math.Max(index - 1, 0), viewAt: 0f, itemAt: 0f, seconds);
    }
}
