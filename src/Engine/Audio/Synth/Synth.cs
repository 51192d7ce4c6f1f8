using System.Buffers;

namespace Drovane.Engine;

/// <summary>Turns the text of a sound into samples, one channel.</summary>
internal static class Synth
{
    public const int Rate = 48_000;

    // As loud as a short tone of the same volume.
    private const float NotesGain = 2.5f;

    /// <summary>The sound at its own pitch, in one of its slightly different forms.</summary>
    public static float[] Render(Sound sound, int variant, NoteBook notes) => Render(sound, sound.Note.Value, 0f, variant, notes);

    /// <summary>The sound as a note: layers with Sustain are held for that many seconds.</summary>
    public static float[] Render(Sound sound, float hertz, float seconds, int variant, NoteBook notes)
    {
        var count = (int)(LengthOf(sound, seconds) * Rate) + Hall.Block;
        var rented = ArrayPool<float>.Shared.Rent(count);
        var buffer = rented.AsSpan(0, count);
        buffer.Clear();
        for (var i = 0; i < sound.Layers.Count; i++)
        {
            var layer = sound.Layers[i];
            var dice = new Dice((uint)(variant * 7919 + i * 104729 + 1));
            // Variants differ a little in balance, so that a row of shots doesn't sound stamped.
            var volume = layer.Volume * (variant == 0 ? 1f : 0.85f + 0.3f * dice.Unit());
            var place = buffer[Math.Min((int)(layer.At * Rate), count)..];
            if (layer is Notes tune)
                Play(tune, place, volume, variant, notes);
            else
                new LayerVoice(layer, hertz, seconds, dice).Render(place, volume);
        }
        Finish(sound, buffer);
        var result = Trim(buffer);
        ArrayPool<float>.Shared.Return(rented);
        return result;
    }

    private static float LengthOf(Sound sound, float held)
    {
        var seconds = 0f;
        foreach (var layer in sound.Layers)
            seconds = MathF.Max(seconds, layer.At + (layer is Notes notes ? LengthOf(notes) : LayerVoice.LengthOf(layer, held)));
        return seconds + (sound.Echo is { } echo ? EchoLine.LengthOf(echo) : 0f) + (sound.Reverb?.Seconds ?? 0f);
    }

    private static float LengthOf(Notes notes)
    {
        var longest = 0f;
        if (notes is { Text: { } text, Sound: { } sound })
            foreach (var step in text.Steps)
                longest = MathF.Max(longest, step.At * notes.Every + LengthOf(sound, step.Length * notes.Every * notes.Gate));
        return longest;
    }

    private static void Play(Notes layer, Span<float> buffer, float volume, int variant, NoteBook notes)
    {
        if (layer is not { Sound: { } sound, Text: { } text })
            return;

        volume *= NotesGain * notes.Evenness(sound);
        foreach (var step in text.Steps)
        {
            var hertz = step.Kind == StepKind.Note ? Scale.Hertz(step.Value) : sound.Note.Value;
            var samples = notes.Get(sound, hertz, step.Length * layer.Every * layer.Gate, variant);
            Samples.Mix(samples, buffer[Math.Min((int)(step.At * layer.Every * Rate), buffer.Length)..], volume * step.Volume);
        }
    }

    private static void Finish(Sound sound, Span<float> buffer)
    {
        const float flat = 0.6f;
        Samples.Drive(buffer, sound.Drive);
        if (sound.Low > 0f)
            new StateFilter(sound.Low, flat).Run(buffer, Filter.Low);
        if (sound.High > 0f)
            new StateFilter(sound.High, flat).Run(buffer, Filter.High);
        if (sound.Echo is { } echo)
            EchoLine.Add(buffer, echo);
        if (sound.Reverb is { } reverb)
            Hall.Add(buffer, reverb);
    }

    /// <summary>Cuts off the silence at the end, without a click.</summary>
    private static float[] Trim(ReadOnlySpan<float> samples)
    {
        const float silence = 0.001f;
        var threshold = Samples.Loudest(samples) * silence;
        var end = samples.Length;
        while (end > 1 && MathF.Abs(samples[end - 1]) < threshold)
            end--;
        var trimmed = samples[..end].ToArray();
        Samples.Ramp(trimmed.AsSpan(end - Math.Min(end, Rate / 200)), 1f, 0f);
        return trimmed;
    }
}
