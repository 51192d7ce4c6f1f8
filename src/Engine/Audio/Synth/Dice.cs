namespace Drovane.Engine;

/// <summary>Random numbers that are the same at every rendering.</summary>
internal struct Dice(uint seed)
{
    private uint _state = seed * 2654435769u + 12345u;

    /// <summary>−1 to 1.</summary>
    public float Next()
    {
        _state ^= _state << 13;
        _state ^= _state >> 17;
        _state ^= _state << 5;
        return (int)_state * (1f / int.MaxValue);
    }

    /// <summary>0 to 1.</summary>
    public float Unit() => Next() * 0.5f + 0.5f;
}
