namespace Drovane.Model.Timers;

/// <summary>When things last happened that may only happen now and then.</summary>
public sealed class CooldownModel
{
    public Dictionary<string, long> Times { get; set; } = [];

    public void InitCooldown(string id) => Times[id] = 0;

    public void StartCooldown(string id) => Times[id] = ModelTimeHelpers.GetTimeNow();

    public bool HasCooledDown(string id, string cooldownDuration) => !Times.TryGetValue(id, out var start)
        || start + ModelTimeHelpers.GetDurationInMilliseconds(cooldownDuration) < ModelTimeHelpers.GetTimeNow();
}
