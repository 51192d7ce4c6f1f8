using Drovane.Screens.Rewards;

namespace Drovane.Screens.MiniGames;

/// <summary>The prize at the end of a line.</summary>
public sealed class BingoMajorRewardSlot : Widget
{
    [Authored("The prize.", Required = true)] public RewardCell? RewardView { get; init; }
    [Authored("Seen when its line is full.", Required = true)] public Widget? WinHighlight { get; init; }
    [Authored("Thrown when its line is full.")] public Particles? WinVfx { get; init; }
    [Authored("How much it grows then.")] public float WinScaleMultiplier { get; init; } = 1.25f;
    [Authored("How fast.")] public float WinScaleDuration { get; init; } = 0.4f;

    /// <summary>Also ends the show of a win.</summary>
    public void SetReward(string? reward)
    {
        Tween.KillAll(RewardView!.Object);
        RewardView.Object.LocalScale = Vector2.One;
        WinHighlight!.Visible = false;
        RewardView.Reward = reward;
    }

    public void PlayShowAnimation()
    {
        WinHighlight!.Visible = true;
        WinVfx?.Play();
        _ = Tween.Scale(RewardView!.Object, WinScaleMultiplier, WinScaleDuration).Ease(Ease.OutBack);
    }
}
