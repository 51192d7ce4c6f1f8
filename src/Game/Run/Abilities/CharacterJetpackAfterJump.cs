using Drovane.Kit;

namespace Drovane.Run.Abilities;

/// <summary>A jetpack that starts when the jump button is held on in the air: once for each jump.</summary>
public sealed class CharacterJetpackAfterJump : JetpackAbility
{
    private JumpAbility? _jump;
    private float _held;
    private int? _usedOnJump;

    [Authored("Seconds that the button must be held first.")] public float JetpackAfterJumpTime { get; set; } = 0.3f;

    [Authored("The flame under water.")] public Particles? JetpackBubbleVfx { get; init; }

    /// <summary>Not while its jump has had its flight.</summary>
    public override bool CanUse => base.CanUse && _usedOnJump is null;

    protected override void Initialization()
    {
        base.Initialization();
        _jump = Character.FindAbility<JumpAbility>();
        if (JetpackBubbleVfx is null || DrovaneLevelManager.Instance is not { DrovaneLevel.IsUnderwaterLevel: true })
            return;

        if (Particles is not null)
            Particles.Object.Active = false;
        JetpackBubbleVfx.Object.Active = true;
        Particles = JetpackBubbleVfx;
    }

    protected internal override void HandleInput()
    {
        if (Controller.State.IsGrounded || (_usedOnJump is { } used && _jump?.JumpsLeft != used))
            _usedOnJump = null;
        if (!Input!.Jump.IsDown || Controller.State.IsGrounded)
        {
            _held = 0f;
            StopJetpack();
            return;
        }

        _held += Time.Delta;
        if (_held >= JetpackAfterJumpTime)
            StartJetpack();
    }

    public override void StopJetpack()
    {
        if (IsFlying)
            _usedOnJump = _jump?.JumpsLeft ?? 0;
        base.StopJetpack();
    }
}
