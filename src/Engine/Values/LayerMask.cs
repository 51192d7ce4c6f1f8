namespace Drovane.Engine;

/// <summary>A set of the 32 layers.</summary>
public readonly record struct LayerMask(uint Bits)
{
    public static readonly LayerMask None = new(0u);
    public static readonly LayerMask All = new(uint.MaxValue);

    /// <summary>The layers named in a list such as "Enemies, Player".</summary>
    public static LayerMask Of(string names)
    {
        var bits = 0u;
        foreach (var name in names.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
            bits |= 1u << Layers.Index(name);
        return new(bits);
    }

    public static LayerMask OfLayer(int layer) => new(1u << layer);

    public bool Has(int layer) => (Bits >> layer & 1u) != 0u;

    public static LayerMask operator |(LayerMask a, LayerMask b) => new(a.Bits | b.Bits);

    public static LayerMask operator &(LayerMask a, LayerMask b) => new(a.Bits & b.Bits);

    public static LayerMask operator ~(LayerMask a) => new(~a.Bits);
}
