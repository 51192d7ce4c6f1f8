namespace Drovane.Engine;

/// <summary>A delayed or repeated call of a component.</summary>
internal sealed class Call : Pending
{
    private readonly Component _owner;
    private readonly Action _action;
    private readonly float _every;

    public Call(Component owner, Action action, float seconds, float every)
    {
        _owner = owner;
        _action = action;
        _every = every;
        Due = new Due(Wait.Seconds(seconds));
    }

    public bool IsCancelled { get; set; }

    public override bool IsDropped => IsCancelled || !_owner.IsAlive;

    public override void Resume()
    {
        if (_every > 0f)
        {
            Due = new Due(Wait.Seconds(_every));
            Waits.Add(this);
        }
        else
            _owner.Forget(this);

        try
        {
            _action();
        }
        catch (Exception error)
        {
            Life.Report(_owner, "a delayed call", error);
        }
    }
}
