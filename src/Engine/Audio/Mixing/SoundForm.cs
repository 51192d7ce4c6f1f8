using Microsoft.Xna.Framework.Audio;

namespace Drovane.Engine;

/// <summary>One rendered form of a sound, as the sound card takes it.</summary>
internal sealed class SoundForm(float[] samples) : IDisposable
{
    private readonly Stack<SoundEffectInstance> _idle = new();
    private byte[]? _bytes = ToBytes(samples);
    private SoundEffect? _effect;

    public float Seconds { get; } = (float)samples.Length / Synth.Rate;

    /// <summary>Called on the main thread, which alone talks to the sound card.</summary>
    public SoundEffectInstance Take()
    {
        _effect ??= new SoundEffect(_bytes, Synth.Rate, AudioChannels.Mono);
        _bytes = null;
        return _idle.Count > 0 ? _idle.Pop() : _effect.CreateInstance();
    }

    public void Return(SoundEffectInstance instance)
    {
        instance.Stop();
        _idle.Push(instance);
    }

    public void Dispose() => _effect?.Dispose();

    private static byte[] ToBytes(float[] samples)
    {
        var bytes = new byte[samples.Length * sizeof(short)];
        Samples.ToBytes(samples, bytes);
        return bytes;
    }
}
