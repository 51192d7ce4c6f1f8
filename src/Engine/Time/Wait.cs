using System.Runtime.CompilerServices;

namespace Drovane.Engine;

internal enum WaitKind
{
    Frames,
    EndOfFrame,
    Seconds,
    Real,
    Until,
    For,
}

/// <summary>Something that ends by itself and can be waited for.</summary>
public interface IWaitable
{
    bool IsDone { get; }
}

/// <summary>A moment to go on at: after <c>yield return</c> in a routine, or after <c>await</c>.</summary>
public readonly struct Wait
{
    internal readonly WaitKind Kind;
    internal readonly double Amount;
    internal readonly object? Target;
    internal readonly CancellationToken Token;

    private Wait(WaitKind kind, double amount = 0d, object? target = null, CancellationToken token = default)
    {
        Kind = kind;
        Amount = amount;
        Target = target;
        Token = token;
    }

    /// <summary>The next frame.</summary>
    public static Wait Frame => new(WaitKind.Frames, 1d);

    /// <summary>After drawing.</summary>
    public static Wait EndOfFrame => new(WaitKind.EndOfFrame);

    public static Wait Frames(int count) => new(WaitKind.Frames, count);

    /// <summary>Game time: stands still during a pause.</summary>
    public static Wait Seconds(float seconds) => new(WaitKind.Seconds, seconds);

    /// <summary>Real time: runs on during a pause.</summary>
    public static Wait Real(float seconds) => new(WaitKind.Real, seconds);

    public static Wait Until(Func<bool> test) => new(WaitKind.Until, target: test);

    public static Wait While(Func<bool> test) => new(WaitKind.Until, target: () => !test());

    /// <summary>Until it ended, in whatever way: done, stopped, killed or failed.</summary>
    public static Wait For(IWaitable routineOrTween) => new(WaitKind.For, target: routineOrTween);

    public static Wait For(Task task) => new(WaitKind.For, target: task);

    /// <summary>Cancels an await when the lifetime ends.</summary>
    public Wait Within(CancellationToken lifetime) => new(Kind, Amount, Target, lifetime);

    public Awaiter GetAwaiter() => new(this);

    public readonly struct Awaiter(Wait wait) : INotifyCompletion
    {
        public bool IsCompleted => false;

        public void OnCompleted(Action continuation) => Waits.Add(new Continuation(wait, continuation));

        public void GetResult() => wait.Token.ThrowIfCancellationRequested();
    }

    private sealed class Continuation : Pending
    {
        private readonly Action _goOn;

        public Continuation(Wait wait, Action goOn)
        {
            _goOn = goOn;
            Due = new Due(wait);
        }

        public override void Resume() => _goOn();
    }
}
