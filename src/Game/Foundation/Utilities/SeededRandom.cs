namespace Drovane.Foundation;

/// <summary>Gives the same numbers for the same seed on every machine, for ever: saved seeds rely on it.</summary>
public sealed class SeededRandom(uint seed)
{
    private uint _low = seed & 0xFFFF;
    private uint _high = seed >> 16;

    public uint GetUint()
    {
        _low = 36969 * (_low & 0xFFFF) + (_low >> 16);
        _high = 18000 * (_high & 0xFFFF) + (_high >> 16);
        return (_low << 16) + _high;
    }

    /// <summary>From 0, below <paramref name="maxValue"/>.</summary>
    public int Next(int maxValue)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(maxValue);
        return maxValue == 0 ? 0 : (int)(GetUint() % (uint)maxValue);
    }

    /// <summary>From <paramref name="minValue"/>, below <paramref name="maxValue"/>.</summary>
    public int Next(int minValue, int maxValue) => minValue + Next(maxValue - minValue);

    /// <summary>Between 0 and 1, never either.</summary>
    public double GetUniform() => (GetUint() + 1.0) * 2.328306435454494e-10;
}
