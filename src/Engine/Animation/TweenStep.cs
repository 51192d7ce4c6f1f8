/*
 * Turns the written settings into one TweenRow. Make starts an empty row, adds a tween for each
 * setting that was given and returns the row, which Tween.Row has already handed to Motion.
 * Everything goes in by With, so all tweens start at 0 and the row lasts as long as the longest of
 * them, delay included.
 */
namespace Drovane.Engine;

/// <summary>A tween in markup: what is written of it changes, all at the same time.</summary>
public sealed class TweenStep : Definition
{
    [Authored("The object it moves.", Required = true)] public SceneObject? Target { get; init; }
    [Authored("A shift from where the object stands.")] public Vector2? Move { get; init; }
    [Authored("Times its size.")] public float? Scale { get; init; }
    [Authored("Degrees.")] public float? Turn { get; init; }
    [Authored("Alpha.")] public float? Fade { get; init; }
    [Authored("Colour.")] public Color? Tint { get; init; }
    [Authored("Share that is filled.")] public float? Fill { get; init; }
    [Authored("How far it trembles.")] public float Shake { get; init; }
    [Authored("Swings of the tremble a second.")] public int Vibrato { get; init; } = 10;
    [Authored("Degrees by which the swings differ.")] public float Randomness { get; init; } = 90f;
    [Authored("From the written value to the present one.")] public bool From { get; init; }
    [Authored("How long it takes.")] public float Seconds { get; init; } = 0.3f;
    [Authored("How long it waits before.")] public float Delay { get; init; }
    [Authored("How it gathers and loses speed.")] public Ease Ease { get; init; } = Ease.OutQuad;

    /// <summary>The tween as a row, so that it may be joined with others.</summary>
    public TweenRow Make()
    {
        var row = Tween.Row();
        // Without a target the row stays empty: its length is 0, so it ends at its first step.
        if (!Target.Exists())
            return row;

        if (Move is { } by)
            Put(Tween.Shift(Target, by, Seconds));
        // The goal is worked out now, not when the tween begins: a size of 2 with 0.5 written
        // heads for 1.
        if (Scale is { } scale)
            Put(Tween.Scale(Target, Target.LocalScale * scale, Seconds));
        if (Turn is { } degrees)
            Put(Tween.Turn(Target, degrees, Seconds));
        if (Fade is { } alpha)
            Put(Tween.Fade(Target, alpha, Seconds));
        if (Tint is { } color)
            Put(Tween.Tint(Target, color, Seconds));
        if (Fill is { } part)
            Put(Tween.Fill(Target, part, Seconds));
        // Takes only the delay; Ease and From do not reach the tremble.
        if (Shake > 0f)
            row.With(Tween.Shake(Target, Seconds, Shake, Vibrato, Randomness).Delay(Delay));
        return row;

        void Put(Tween tween)
        {
            // Must come before With, because the row reads the tween's Length, delay included,
            // when it takes it in.
            tween.Ease(Ease).Delay(Delay);
            row.With(From ? tween.From() : tween);
        }
    }
}
