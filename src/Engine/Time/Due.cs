namespace Drovane.Engine;

/// <summary>When a wait that has begun is over.</summary>
internal readonly struct Due
{
    private readonly double _at;
    private readonly object? _target;
    private readonly CancellationToken _token;

    public readonly WaitKind Kind;

    public Due(in Wait wait)
    {
        Kind = wait.Kind;
        _target = wait.Target;
        _token = wait.Token;
        _at = wait.Amount + Kind switch
        {
            WaitKind.Frames => Time.Frame,
            WaitKind.Seconds => Time.Now,
            WaitKind.Real => Time.Real,
            _ => 0d,
        };
    }

    // A hair less, since sixty steps of a sixtieth do not add up to exactly one.
    private const double Hair = 1e-6;

    public bool IsReached => _token.IsCancellationRequested || Kind switch
    {
        WaitKind.Frames => Time.Frame >= _at,
        WaitKind.Seconds => Time.Now >= _at - Hair,
        WaitKind.Real => Time.Real >= _at - Hair,
        WaitKind.Until => ((Func<bool>)_target!)(),
        WaitKind.For => _target is Task task ? task.IsCompleted : ((IWaitable)_target!).IsDone,
        _ => true,
    };
}
