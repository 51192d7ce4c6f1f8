namespace Drovane.Screens.Rewards;

/// <summary>One reward of a track, as the template TrackStamp shows it.</summary>
public abstract class TrackStampViewModel
{
    /// <summary>Anything that a <see cref="RewardCell"/> takes.</summary>
    public abstract object Reward { get; }

    public abstract bool IsCollected { get; }

    public abstract bool IsReached { get; }

    /// <summary>Its row is free, or was bought.</summary>
    public abstract bool IsOwned { get; }

    /// <summary>What the player may take in its place.</summary>
    public virtual Sprite? Alternative => null;

    public bool CanCollect => IsOwned && IsReached && !IsCollected;

    public abstract void OnClick();
}
