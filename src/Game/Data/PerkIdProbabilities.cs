using Newtonsoft.Json;

namespace Drovane.Data;

/// <summary>Something that can be drawn from a pool. Two are equal when their ids are, whatever they weigh.</summary>
[method: JsonConstructor]
public readonly struct PerkIdProbabilities(string id, int weight) : IEquatable<PerkIdProbabilities>
{
    public string Id { get; } = id;

    public int Weight { get; } = weight;

    public bool Equals(PerkIdProbabilities other) => Id == other.Id;

    public override bool Equals(object? obj) => obj is PerkIdProbabilities other && Equals(other);

    public override int GetHashCode() => Id?.GetHashCode() ?? 0;

    public static bool operator ==(PerkIdProbabilities left, PerkIdProbabilities right) => left.Equals(right);

    public static bool operator !=(PerkIdProbabilities left, PerkIdProbabilities right) => !left.Equals(right);
}
