using Newtonsoft.Json;

namespace Drovane.Model.Achievements;

/// <summary>Progress of one achievement that counts from its start, tells its progress or was paused.</summary>
public sealed class AchievementModel
{
    public string Id { get; set; } = "";

    /// <summary>What the counter showed when the achievement began.</summary>
    public int StartValue { get; set; }

    public bool Paused { get; set; }

    public int PausedValue { get; set; }

    [JsonProperty("LSP")] public int LastSeenProgress { get; set; }

    public void Pause(int currentProgress)
    {
        if (Paused)
            return;

        PausedValue = currentProgress;
        Paused = true;
    }

    public void Resume(int counter)
    {
        if (!Paused)
            return;

        StartValue = counter - PausedValue;
        Paused = false;
    }
}
