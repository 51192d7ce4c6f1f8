namespace Drovane.Kit;

// Facing, death and revival.
public partial class Character
{
    private CharacterCondition _conditionBeforeFreeze;

    public void Face(Facing facing)
    {
        if (IsFacingRight != (facing == Facing.Right))
            Flip();
    }

    /// <summary>Mirrors the model and tells every ability.</summary>
    public virtual void Flip()
    {
        IsFacingRight = !IsFacingRight;
        if (CharacterModel is { } model)
            model.LocalScale *= new Vector2(-1f, 1f);
        for (var i = 0; i < _abilities.Count; i++)
            _abilities[i].Flip();
    }

    /// <summary>Takes another model, looking the same way.</summary>
    public void ShowModel(SceneObject model)
    {
        CharacterModel = model;
        Animator = model.GetBelow<Animator>(inactive: true) ?? Animator;
        var isMirrored = IsFacingRight != (InitialFacing == Facing.Right);
        model.LocalScale = new(MathF.Abs(model.LocalScale.X) * (isMirrored ? -1f : 1f), model.LocalScale.Y);
    }

    public virtual void Freeze()
    {
        if (Condition.Current is CharacterCondition.Frozen or CharacterCondition.Dead)
            return;

        _conditionBeforeFreeze = Condition.Current;
        Condition.Change(CharacterCondition.Frozen);
        HandleFrozenStatus();
    }

    public virtual void UnFreeze()
    {
        if (Condition.Current != CharacterCondition.Frozen)
            return;

        Condition.Change(_conditionBeforeFreeze);
        HandleFrozenStatus();
    }

    /// <summary>Each frame unless dead: what is frozen hangs where it is.</summary>
    protected virtual void HandleFrozenStatus()
    {
        Controller.IsHanging = Condition.Current == CharacterCondition.Frozen;
        if (Controller.IsHanging)
            Controller.SetForce(default);
    }

    /// <summary>Puts it at a place, alive and with a clean slate.</summary>
    public virtual void RespawnAt(Vector2 point, Facing facing)
    {
        Face(facing);
        Position = point;
        if (Condition.Current == CharacterCondition.Dead)
            Health?.Revive();
        Condition.Change(CharacterCondition.Normal);
        Controller.Enabled = true;
        Controller.CollisionsOn();
        Reset();
    }

    /// <summary>Ends whatever it was doing.</summary>
    public virtual void Reset()
    {
        for (var i = 0; i < _abilities.Count; i++)
            _abilities[i].ResetAbility();
        Movement.Change(MovementState.Idle);
    }

    /// <summary>Takes it out of play; its object stays.</summary>
    public virtual void Disable()
    {
        Controller.SetForce(default);
        Controller.Enabled = false;
        Enabled = false;
    }

    public virtual void OnDeath()
    {
        Condition.Change(CharacterCondition.Dead);
        if (Brain is { } brain)
            brain.BrainActive = false;
        for (var i = 0; i < _abilities.Count; i++)
            _abilities[i].OnDeath();
    }

    public virtual void OnRevive()
    {
        Condition.Change(CharacterCondition.Normal);
        if (Brain is { } brain)
            brain.BrainActive = true;
        Reset();
    }

    protected virtual void OnHit()
    {
        for (var i = 0; i < _abilities.Count; i++)
            _abilities[i].OnHit();
    }
}
