namespace Drovane.Engine;

/// <summary>Repeats that wander from side to side.</summary>
internal sealed class PingPong(Echo echo, int length)
{
    private const float ToRoom = 0.2f;

    private readonly float[] _left = new float[Math.Max(1, length)];
    private readonly float[] _right = new float[Math.Max(1, length)];
    private readonly float _softness = EchoLine.Softness(echo.Low);
    private int _at;
    private float _low;

    public void Add(ReadOnlySpan<float> input, Span<float> left, Span<float> right, Span<float> room)
    {
        for (var i = 0; i < input.Length; i++)
        {
            var (l, r) = (_left[_at], _right[_at]);
            _low += (r - _low) * _softness;
            _left[_at] = input[i] + _low * echo.Repeat;
            _right[_at] = l;
            left[i] += l * echo.Volume;
            right[i] += r * echo.Volume;
            room[i] += (l + r) * echo.Volume * ToRoom;
            if (++_at == _left.Length)
                _at = 0;
        }
    }
}
