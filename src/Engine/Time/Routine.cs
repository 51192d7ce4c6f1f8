namespace Drovane.Engine;

/// <summary>Steps spread over time. They belong to an object and end when it is switched off.</summary>
public sealed class Routine : IWaitable
{
    private readonly SceneObject _object;
    private readonly Component _owner;
    private readonly IEnumerator<Wait> _steps;
    private readonly Turn _turn;

    private Routine(SceneObject o, Component owner, IEnumerator<Wait> steps)
    {
        _object = o;
        _owner = owner;
        _steps = steps;
        _turn = new Turn(this);
    }

    public bool Running { get; private set; }

    bool IWaitable.IsDone => !Running;

    public void Stop()
    {
        if (!Running)
            return;

        End();
        _object.Routines?.Remove(this);
    }

    internal static Routine Start(SceneObject o, Component owner, IEnumerator<Wait> steps)
    {
        var routine = new Routine(o, owner, steps);
        if (!o.ActiveInScene)
            return routine;

        routine.Running = true;
        (o.Routines ??= []).Add(routine);
        routine.GoOn();
        return routine;
    }

    /// <summary>Stops all routines on an object, or those of one component.</summary>
    internal static void StopAll(SceneObject o, Component? owner)
    {
        if (o.Routines is not { } routines)
            return;

        for (var i = routines.Count - 1; i >= 0; i--)
        {
            // One that ends may have ended others in its last step.
            if (i >= routines.Count)
                continue;

            var routine = routines[i];
            if (owner is not null && routine._owner != owner)
                continue;

            routines.RemoveAt(i);
            routine.End();
        }
    }

    private void GoOn()
    {
        if (!Running)
            return;

        try
        {
            if (_steps.MoveNext())
            {
                if (Running)
                    _turn.WaitFor(_steps.Current);
                else
                    _steps.Dispose();
                return;
            }
        }
        catch (Exception error)
        {
            Life.Report(_owner, "a routine", error);
        }
        Stop();
    }

    private void End()
    {
        Running = false;
        if (!_turn.IsRunning)
            _steps.Dispose();
    }

    private sealed class Turn(Routine routine) : Pending
    {
        public bool IsRunning { get; private set; } = true;

        public override bool IsDropped => !routine.Running;

        public void WaitFor(in Wait wait)
        {
            Due = new Due(wait);
            IsRunning = false;
            Waits.Add(this);
        }

        public override void Resume()
        {
            IsRunning = true;
            routine.GoOn();
        }
    }
}
