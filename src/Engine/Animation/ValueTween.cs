namespace Drovane.Engine;

/// <summary>A value that can be read, written and mixed.</summary>
internal sealed record Channel<TOwner, T>(Func<TOwner, T> Get, Action<TOwner, T> Set, Func<T, T, float, T> Mix)
{
    /// <summary>Moves the end next to the start, for values that come round again.</summary>
    public Func<T, T, T>? Aim { get; init; }
}

internal sealed class ValueTween<TOwner, T>(SceneObject? target, TOwner owner, Channel<TOwner, T> channel, T to, float seconds)
    : Tween(target, seconds)
{
    private T _to = to;
    private T _from = default!;

    private protected override void Begin() => Run(channel.Get(owner), _to);

    private protected override void BeginFrom() => Run(_to, channel.Get(owner));

    private protected override void Show(float part) => channel.Set(owner, part == 1f ? _to : channel.Mix(_from, _to, part));

    private void Run(T from, T end) => (_from, _to) = (from, channel.Aim is { } aim ? aim(from, end) : end);
}
