namespace Drovane.Run;

/// <summary>Lines that appear for a moment over the room. More important ones come first; 0 seconds for the usual time.</summary>
public interface ICoreGameNotifications : IService
{
    /// <summary>The place over the ground is taken.</summary>
    bool IsBusy { get; }

    void AddInfo(string title, string text, int priority, float seconds);

    /// <summary>In the colour of golden pigs.</summary>
    void AddInfoGoldenPig(string title, string text, int priority, float seconds);

    /// <summary>Takes away what is shown and what waits.</summary>
    void Reset();
}
