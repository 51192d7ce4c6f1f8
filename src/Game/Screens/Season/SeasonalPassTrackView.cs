namespace Drovane.Screens.Season;

/// <summary>The album. It keeps what comes next in sight.</summary>
public sealed class SeasonalPassTrackView : ViewBase<SeasonalPassTrackViewModel>
{
    private const float GlideSeconds = 0.5f;
    private const float SecondColumn = 0.18f;

    private object? _centred;

    [Authored("The tiers.", Required = true)] public ItemList? Tiers { get; init; }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        _centred = null;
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

    private void FollowNext()
    {
        if (Context?.CenterOnViewModel is { } next && next != _centred)
            CenterOnNextReward(next, animate: _centred is not null).WrapErrors();
    }

    private async Task CenterOnNextReward(object tier, bool animate)
    {
        _centred = tier;
        await Wait.Frames(2).Within(Lifetime);
        if (Tiers!.IndexOf(tier) is >= 0 and var index)
            Tiers.ScrollTo(index, SecondColumn, itemAt: 0f, animate ? GlideSeconds : 0f);
    }
}
