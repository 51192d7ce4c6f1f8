using Drovane.Kit;
using Drovane.Run.Combat;

namespace Drovane.Run.Weapons;

// Recoil, sounds and effects of each use.
public partial class Weapon
{
    private static readonly Color FlashColor = Color.White;

    private HorizontalMovement? _walk;

    [Authored("Played with each use.")] public List<Particles> ParticleEffects { get; init; } = [];

    [Authored("Sounds when it starts to work.")] public string WeaponStartSfx { get; init; } = "";

    [Authored("Sounds with each use.")] public string WeaponUsedSfx { get; init; } = "";

    [Authored("Sounds when it stops.")] public string WeaponStopSfx { get; init; } = "";

    [Authored("Sounds when it is empty.")] public string WeaponReloadNeededSfx { get; init; } = "";

    [Authored("Sounds while it is loaded.")] public string WeaponReloadSfx { get; init; } = "";

    [Authored("Each use shakes the picture.")] public bool ScreenShake { get; init; }

    [Authored("Intensity and seconds of that.")] public Vector2 ShakeParameters { get; init; } = new(0.5f, 0.15f);

    [Authored("Each use lights up the screen.")] public bool ScreenFlash { get; init; }

    [Authored("Pushes its owner back with each use.")] public float RecoilKnockbackForce { get; init; }

    [Authored("How much of that goes sideways, and up or down.")] public Vector2 RecoilKnockbackAxisMultiplier { get; init; } = Vector2.One;

    [Authored("How.")] public KnockbackStyles RecoilKnockbackType { get; init; } = KnockbackStyles.AddForce;

    [Authored("Changes its owner's speed as long as it is held.")] public bool ModifyMovementWhileEquipped { get; init; }

    [Authored("By this factor.")] public float PermanentMovementMultiplier { get; init; } = 1f;

    [Authored("Changes its owner's speed while it works.")] public bool ModifyMovementWhileAttacking { get; init; }

    [Authored("By this factor.")] public float MovementMultiplier { get; init; } = 1f;

    [Authored("Its owner stands still while it works.")] public bool PreventAllMovementWhileInUse { get; init; }

    /// <summary>Uses since it was made.</summary>
    public int WeaponUseCount { get; private set; }

    /// <summary>Fires once, whatever it is doing.</summary>
    public virtual void WeaponUse()
    {
        WeaponUseCount++;
        SetParticleEffects(true);
        // The other hero's shots don't shake the player's picture.
        if (ScreenShake && Owner is not (null or DrovaneCharacter { IsEnemyPlayer: true } or DrovaneCharacter { IsEnemyPlayerAlly: true }))
            Scenes.First<CameraController>()?.Shake(ShakeParameters.X, ShakeParameters.Y, 1f);
        ApplyKnockback();
        if (ScreenFlash)
            Bus.Raise(new ScreenFlash(FlashColor, 0.2f, 1f));
        Sound(WeaponUsedSfx);
    }

    /// <summary>The recoil.</summary>
    protected virtual void ApplyKnockback()
    {
        if (_controller is null || _aim is null || RecoilKnockbackForce == 0f)
            return;

        var push = -AimDirection * RecoilKnockbackForce * RecoilKnockbackAxisMultiplier;
        switch (RecoilKnockbackType)
        {
            case KnockbackStyles.SetForce: _controller.SetForce(push); break;
            case KnockbackStyles.AddForce: _controller.AddForce(push); break;
            case KnockbackStyles.AddDynamicImpulse: _controller.AddImpulse(push); break;
        }
    }

    protected virtual void SetParticleEffects(bool isOn)
    {
        foreach (var effect in ParticleEffects)
            if (isOn)
                effect.Play();
            else
                effect.Stop();
    }

    private void Sound(string id) => Audio.PlayAt(id, Position);

    private void SlowDownOwner(bool isWanted, float factor)
    {
        if (isWanted)
            (Owner as DrovaneCharacter)?.SetPace(PaceReason.Weapon, factor);
    }

    private void HoldOwner()
    {
        if (!PreventAllMovementWhileInUse || _walk is null)
            return;

        _controller?.SetForce(default);
        _walk.SetHorizontalMove(0f);
        _walk.MovementForbidden = true;
    }

    // It may go on being slower for what it carries.
    private void LetOwnerGo()
    {
        FreeOwner();
        SlowDownOwner(ModifyMovementWhileEquipped, PermanentMovementMultiplier);
    }

    private void FreeOwner()
    {
        if (PreventAllMovementWhileInUse)
            _walk?.MovementForbidden = false;
        SlowDownOwner(ModifyMovementWhileAttacking || ModifyMovementWhileEquipped, 1f);
    }
}
