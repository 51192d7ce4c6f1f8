namespace Drovane.Views;

/// <summary>
/// Steps that follow one another. Tweens written side by side start together; the last of them decides when the next step begins.
/// </summary>
public sealed class Sequence : Definition, IContentChecked
{
    [Authored("What happens.")] public List<Definition> Steps { get; init; } = [];
    [Authored("At its end, tweens that lead away from where things stood are taken back.")]
    public bool RewindAfterPlay { get; init; } = true;

    /// <summary>The steps as they are played.</summary>
    internal IReadOnlyList<SequenceStep> Played => field ??= Join();

    public IEnumerable<string> FindFaults() => Steps.Where(static step => step is not (TweenStep or SequenceStep))
        .Select(static step => $"a {step.GetType().Name} is no step of a sequence");

    private List<SequenceStep> Join()
    {
        var played = new List<SequenceStep>();
        var tweens = new List<TweenStep>();
        foreach (var step in Steps)
        {
            if (step is TweenStep tween)
            {
                if (tweens.Count == 0)
                    played.Add(new TweensStep(tweens = []));
                tweens.Add(tween);
                continue;
            }

            played.Add((SequenceStep)step);
            tweens = [];
        }
        return played;
    }
}
