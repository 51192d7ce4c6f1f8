namespace Drovane.Screens.Season;

/// <summary>The row of a task. It flips over when the task is swapped.</summary>
public sealed class SeasonalPassTaskView : ViewBase<SeasonalPassTaskViewModel>
{
    private const float FlipSeconds = 0.25f;

    public void OnAdWatched()
    {
        Context?.Reroll();
        Tween.Scale(Object, new Vector2(1f, 0f), FlipSeconds).From().Ease(Ease.OutBack);
    }
}
