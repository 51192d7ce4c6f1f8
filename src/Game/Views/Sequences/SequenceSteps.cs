namespace Drovane.Views;

/// <summary>One step of a <see cref="Sequence"/>.</summary>
public abstract class SequenceStep : Definition
{
    [Authored("Begins once the sequence that goes before, such as that of the list item above, has ended.")]
    public bool WaitForBlocker { get; init; }

    /// <summary>Lasts until something else has ended too.</summary>
    internal virtual bool IsWaiting => false;

    /// <summary>Puts everything where it stands at the beginning.</summary>
    internal virtual void Prepare() { }

    /// <summary>Returns how many seconds it takes.</summary>
    internal abstract float Begin(UiAnimationSequencer sequencer);

    /// <summary>Brings about at once what it would have led to.</summary>
    internal virtual void Finish(UiAnimationSequencer sequencer) => Begin(sequencer);

    /// <summary>The sequence is over.</summary>
    /// <param name="rewind">Takes back what leads away from where things stood.</param>
    /// <param name="isBroken">It was broken off: leaves nothing half done.</param>
    internal virtual void End(bool rewind, bool isBroken) { }
}

/// <summary>Tweens that run together.</summary>
internal sealed class TweensStep(List<TweenStep> steps) : SequenceStep
{
    private readonly List<TweenRow> _rows = [];

    internal override void Prepare()
    {
        End(rewind: true, isBroken: true);
        foreach (var step in steps)
        {
            var row = step.Make();
            row.Keep().Rewind();
            _rows.Add(row);
        }
    }

    internal override float Begin(UiAnimationSequencer sequencer)
    {
        if (_rows.Count == 0)
            Prepare();
        foreach (var row in _rows)
            row.Play();
        return steps[^1].Delay + steps[^1].Seconds;
    }

    internal override void Finish(UiAnimationSequencer sequencer)
    {
        if (_rows.Count == 0)
            Prepare();
        foreach (var row in _rows)
            row.Finish();
    }

    // Those that lead to where things stand may run on for a moment.
    internal override void End(bool rewind, bool isBroken)
    {
        for (var i = _rows.Count - 1; i >= 0; i--)
        {
            if (rewind && !steps[i].From)
                _rows[i].Rewind().Kill();
            else if (isBroken)
                _rows[i].Finish();
        }
        if (isBroken)
            _rows.Clear();
    }
}

/// <summary>Does nothing for a while.</summary>
public sealed class PauseStep : SequenceStep
{
    [Authored("How long.")] public float Seconds { get; init; } = 0.2f;

    internal override float Begin(UiAnimationSequencer sequencer) => Seconds;
}

public sealed class ShowStep : SequenceStep
{
    [Authored("What appears.", Required = true)] public SceneObject? Target { get; init; }

    internal override float Begin(UiAnimationSequencer sequencer)
    {
        if (Target.Exists())
            Target.Active = true;
        return 0f;
    }
}

public sealed class HideStep : SequenceStep
{
    [Authored("What disappears.", Required = true)] public SceneObject? Target { get; init; }

    internal override float Begin(UiAnimationSequencer sequencer)
    {
        if (Target.Exists())
            Target.Active = false;
        return 0f;
    }
}

public sealed class CallStep : SequenceStep
{
    [Authored("A method of the model or the view.", Required = true)] public Action? Call { get; init; }

    internal override float Begin(UiAnimationSequencer sequencer)
    {
        Call?.Invoke();
        return 0f;
    }
}

public sealed class SoundStep : SequenceStep
{
    [Authored("The sound.", Required = true)] public string Sound { get; init; } = "";

    internal override float Begin(UiAnimationSequencer sequencer)
    {
        Audio.Play(Sound);
        return 0f;
    }

    internal override void Finish(UiAnimationSequencer sequencer) { }
}

/// <summary>Jumps to the end of the sequence.</summary>
public sealed class StopIfStep : SequenceStep
{
    [Authored("Whether it jumps, as of the last refresh.")] public bool When { get; set; }

    internal override float Begin(UiAnimationSequencer sequencer)
    {
        if (When)
            sequencer.Skip();
        return 0f;
    }

    internal override void Finish(UiAnimationSequencer sequencer) { }
}

/// <summary>Shows what has changed meanwhile.</summary>
public sealed class UpdateBindingsStep : SequenceStep
{
    internal override float Begin(UiAnimationSequencer sequencer)
    {
        sequencer.Get<IViewBase>()?.UpdateBindings();
        return 0f;
    }
}

/// <summary>Plays a clip.</summary>
public sealed class ClipStep : SequenceStep
{
    [Authored("Where it plays.", Required = true)] public ClipPlayer? Target { get; init; }
    [Authored("Its name. Left out: the first.")] public string Clip { get; init; } = "";

    internal override void Prepare() => Target.OrNull()?.Sample(Clip, 0f);

    internal override float Begin(UiAnimationSequencer sequencer)
    {
        Target.OrNull()?.Play(Clip);
        return Target.OrNull()?.Length(Clip) ?? 0f;
    }

    internal override void Finish(UiAnimationSequencer sequencer)
    {
        if (!Target.Exists())
            return;

        if (!Target.IsPlaying)
            Target.Play(Clip);
        Target.Finish();
    }
}
