using Drovane.Kit;
using Drovane.Run.Combat;

namespace Drovane.Run.Abilities;

/// <summary>A hero's glide, which some perks reward.</summary>
public sealed class DrovaneCharacterGlide : GlideAbility
{
    private DrovaneCharacter? _fighter;
    private JetpackAbility? _jetpack;

    [Authored("Shown meanwhile.")] public Particles? GlideEffect { get; init; }

    protected override void Initialization()
    {
        _fighter = Character as DrovaneCharacter;
        _jetpack = Character.FindAbility<JetpackAbility>();
        ShowEffect(false);
    }

    protected internal override void HandleInput()
    {
        if (!AbilityPermitted || Condition.Current == CharacterCondition.Dead
            || Movement.Current is MovementState.WallClinging or MovementState.LadderClimbing)
            return;

        if (!Input!.Jump.IsDown)
            GlideStop();
        // The frame in which the jetpack starts still counts as falling.
        else if (!IsGliding && Controller.State.IsFalling
            && _jetpack is not ({ IsFlying: true } or { AbilityPermitted: true, CanUse: false }))
            GlideStart();
    }

    public override void GlideStart()
    {
        base.GlideStart();
        if (IsGliding)
            Show(true);
    }

    // Walls and ladders end it too, and then it glides no more.
    public override void GlideStop()
    {
        base.GlideStop();
        Show(false);
    }

    protected internal override void ProcessAbility()
    {
        base.ProcessAbility();
        if (_fighter is { Perks.AirSuperiorityActiveNow: true } && !IsGliding)
            Show(false);
    }

    private void Show(bool isGliding)
    {
        if (_fighter is not null)
            _fighter.Perks.AirSuperiorityActiveNow = isGliding;
        ShowEffect(isGliding);
    }

    private void ShowEffect(bool isShown)
    {
        if (GlideEffect is null || GlideEffect.Object.Active == isShown)
            return;

        GlideEffect.Object.Active = isShown;
        if (isShown)
            GlideEffect.Play();
    }
}
