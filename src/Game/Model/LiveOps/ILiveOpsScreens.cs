namespace Drovane.Model.LiveOps;

/// <summary>The little that events and offers ask of the screens.</summary>
public interface ILiveOpsScreens : IService
{
    /// <summary>Shows beside everything else that an event counted something.</summary>
    void ShowEventScore(string text);

    /// <summary>The vault is about to change: its moving pictures are no longer true.</summary>
    void StopVaultAnimation();
}
