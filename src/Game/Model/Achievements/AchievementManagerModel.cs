using Newtonsoft.Json;

namespace Drovane.Model.Achievements;

/// <summary>Which achievements and tasks the player works on, has done and was paid for.</summary>
public sealed partial class AchievementManagerModel
{
    [JsonProperty] public List<string> AchievementsActive { get; private set; } = [];

    /// <summary>Done, but the reward still waits.</summary>
    [JsonProperty] public List<string> AchievementsCompleted { get; private set; } = [];

    /// <summary>Done since the screens last showed it.</summary>
    [JsonProperty] public List<string> AchievementsJustCompleted { get; private set; } = [];

    [JsonProperty] public List<string> AchievementsCollected { get; private set; } = [];

    [JsonProperty] public Dictionary<string, AchievementModel> Achievements { get; private set; } = [];
}
