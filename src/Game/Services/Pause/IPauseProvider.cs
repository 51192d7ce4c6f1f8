namespace Drovane.Services;

/// <summary>Wants the game to stand still or to run slower for a while.</summary>
public interface IPauseProvider
{
    bool IsPaused { get; }

    /// <summary>1 for the usual speed.</summary>
    float RequestedTimeScale { get; }
}
