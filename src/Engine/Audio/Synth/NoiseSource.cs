namespace Drovane.Engine;

/// <summary>Hiss, rumble, coarse buzzing or single clicks.</summary>
internal sealed class NoiseSource(Noise noise, float length, Dice dice) : Source
{
    private Dice _dice = dice;
    private float _value;
    private float _clock;
    private float _slow;
    private float _slower;

    public override void Fill(Span<float> block, float seconds)
    {
        if (noise.Grains > 0f)
            Crackle(block);
        else if (noise.Rate > 0f)
            Buzz(block, Glide(noise.Rate, noise.RateTo > 0f ? noise.RateTo : noise.Rate, seconds / length) / Synth.Rate);
        else
            Hiss(block);
    }

    private void Crackle(Span<float> block)
    {
        foreach (ref var sample in block)
            if (_dice.Unit() < noise.Grains / Synth.Rate)
                sample += _dice.Next() * 8f;
    }

    private void Buzz(Span<float> block, float rate)
    {
        foreach (ref var sample in block)
        {
            _clock += rate;
            if (_clock >= 1f)
            {
                _clock -= 1f;
                _value = _dice.Next();
            }
            sample += _value;
        }
    }

    private void Hiss(Span<float> block)
    {
        foreach (ref var sample in block)
        {
            var white = _dice.Next();
            _slow += (white - _slow) * 0.2f;
            _slower += (white - _slower) * 0.02f;
            sample += noise.Color switch
            {
                NoiseColor.White => white,
                NoiseColor.Pink => white * 0.25f + _slow * 0.9f + _slower * 2.4f,
                _ => _slower * 7f,
            };
        }
    }
}
