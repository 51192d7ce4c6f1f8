using Drovane.Screens.Rewards;

namespace Drovane.Screens.MiniGames;

/// <summary>A number of the card. Once it was called there is a dab of ink on it, and what lay under it can be seen.</summary>
public sealed class BingoCell : Widget
{
    private const float PressSeconds = 0.09f;
    private const float HighlightScale = 1.08f;

    [Authored("Turned over when it is covered again.", Required = true)] public Widget? Face { get; init; }
    [Authored("Its number.", Required = true)] public Label? Number { get; init; }
    [Authored("Seen while it waits to be called.", Required = true)] public Widget? UnclaimedOverlay { get; init; }
    [Authored("The dab of ink.", Required = true)] public Image? ClaimedOverlay { get; init; }
    [Authored("Seen while the draw passes over it.", Required = true)] public Widget? HighlightOverlay { get; init; }
    [Authored("What lay under it.", Required = true)] public RewardCell? RewardView { get; init; }

    public bool IsRevealed { get; private set; }

    public void SetReward(string? reward) => RewardView!.Reward = reward;

    public void SetClaimed(bool claimed)
    {
        IsRevealed = claimed;
        ClaimedOverlay!.Visible = RewardView!.Visible = claimed;
        UnclaimedOverlay!.Visible = !claimed;
    }

    public void SetHighlighted(bool on)
    {
        HighlightOverlay!.Visible = on;
        Face!.Object.LocalScale = new(on ? HighlightScale : 1f);
    }

    /// <summary>The ink lands on it, and its prize springs out.</summary>
    public void Reveal()
    {
        SetClaimed(true);
        ClaimedOverlay!.Object.LocalRotation = Rng.Range(0f, 360f);
        _ = Tween.Scale(ClaimedOverlay.Object, 1.7f, PressSeconds * 2f).From();
        _ = Tween.Scale(Face!.Object, 0.88f, PressSeconds * 3f).Ease(Ease.OutBack).From();
        _ = Tween.Scale(RewardView!.Object, 0.2f, 0.3f).Ease(Ease.OutBack).From();
    }

    /// <summary>Turns over to its number.</summary>
    public void Cover(float seconds, float delay)
    {
        if (!IsRevealed || seconds <= 0f)
        {
            SetClaimed(false);
            return;
        }

        SetHighlighted(false);
        var half = seconds / 2f;
        _ = Tween.Row().Gap(delay).Add(Tween.Scale(Face!.Object, new Vector2(0f, 1f),
            half).Ease(Ease.InOutQuad)).Call(() => SetClaimed(false))
            .Add(Tween.Scale(Face.Object, Vector2.One, half).Ease(Ease.InOutQuad));
    }
}
