namespace Drovane.Run.Combat;

/// <summary>Hurts one chosen object and nobody else.</summary>
public class DrovaneDamageSpecificObjectOnTouch : DamageOnTouch
{
    private SceneObject? _target;

    public void SetSpecificTargetObject(SceneObject? target) => _target = target;

    public override void Colliding(Collider collider)
    {
        if (_target is not null && collider.Object == _target)
            base.Colliding(collider);
    }

    protected override void OnDestroyed() => _target = null;
}
