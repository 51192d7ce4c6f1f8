using Newtonsoft.Json;

namespace Drovane.Model.Run;

public sealed partial class CoreGameModel
{
    /// <summary>The hero's stats. Built again whenever the run starts or goes on after a restart.</summary>
    [JsonIgnore] public StatsCalculator? StatsCalculator { get; set; }
}
