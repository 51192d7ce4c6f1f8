namespace Drovane.Run;

/// <summary>Lines that appear for a moment over the room.</summary>
public interface ICoreGameNotifications : IService
{
    /// <summary>More important ones come first; 0 seconds for the usual time.</summary>
    void AddInfo(string title, string text, int priority, float seconds);

    /// <summary>In the colour of golden pigs. More important ones come first; 0 seconds for the usual time.</summary>
    void AddInfoGoldenPig(string title, string text, int priority, float seconds);
}
