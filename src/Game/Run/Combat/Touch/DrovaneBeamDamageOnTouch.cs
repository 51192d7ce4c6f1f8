namespace Drovane.Run.Combat;

/// <summary>The touch of a beam: it looks only now and then at those who stay in it.</summary>
public class DrovaneBeamDamageOnTouch : DrovaneDamageOnTouch
{
    private readonly List<Collider> _touched = new(32);
    private readonly List<Collider> _processing = new(32);
    private int _steps;

    [Authored("Physics steps from one look to the next.")] public int SkipUpdateTriggerStayFrameCount { get; init; } = 10;

    protected override void OnTouchBegin(Collider other)
    {
        if (!IsInTargetLayerMask(other.Object))
            return;

        if (!_touched.Contains(other))
            _touched.Add(other);
        base.OnTouchBegin(other);
    }

    protected override void OnTouchStay(Collider other) { }

    protected override void OnTouchEnd(Collider other)
    {
        _touched.Remove(other);
        base.OnTouchEnd(other);
    }

    protected override void OnPhysics(float seconds)
    {
        if (++_steps < SkipUpdateTriggerStayFrameCount)
            return;

        _steps = 0;
        // Whoever dies of it leaves the list meanwhile.
        _processing.Clear();
        _processing.AddRange(_touched);
        foreach (var other in _processing)
            if (other.Exists())
                base.OnTouchStay(other);
    }

    protected override DrovaneCharacter? FindDotInstigator(DrovaneCharacter touched) =>
        Get<DrovaneInstigator>()?.Character is { IsEnemy: false } hero ? hero : null;
}
