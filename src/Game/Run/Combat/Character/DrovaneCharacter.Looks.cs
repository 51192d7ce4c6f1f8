using Drovane.Kit;
using Drovane.Run.Effects;

namespace Drovane.Run.Combat;

// How it is seen and heard, apart from its movements.
public partial class DrovaneCharacter
{
    // How strongly a burning fighter takes the colour of what burns.
    private const float BurningTint = 0.35f;

    private static readonly Color FireTint = Color.FromHex(0xff8a3d).WithAlpha(BurningTint);
    private static readonly Color OtherTint = Color.FromHex(0x8be04e).WithAlpha(BurningTint);

    private float _flashLeft;
    private float _sinceFootstep;
    private float _airborne;

    [Authored("Colour of a moment after a hit.")] public Color FlashOnHitColor { get; init; } = new(1f, 0f, 0f);

    [Authored("Length of that moment.")] public float FlashOnHitDuration { get; init; } = 0.3f;

    [Authored("How much of it is seen while it is cloaked.")] public float CamoCloakAlpha { get; init; } = 0.4f;

    [Authored("Where it is seen burning; itself if left out.")] public SceneObject? DamageOverTimeParent { get; init; }

    [Authored("Shown while it is stunned.")] public Particles? StunParticles { get; init; }

    [Authored("Appears when it is crushed.")] public SceneObject? CrushedVfx { get; init; }

    [Authored("Sounds when it is crushed.")] public string CrushedSfx { get; init; } = "";

    [Authored("Sounds when it comes into the room.")] public string SpawnSfx { get; init; } = "";

    [Authored("Sounds with each step.")] public string FootstepSfx { get; init; } = "PlayerFootsteps";

    [Authored("Seconds between two steps.")] public float TimeBetweenFootsteps { get; init; } = 0.2f;

    [Authored("Landings after shorter flights are silent.")] public float MinAirborneTimeForLandSound { get; init; } = 0.1f;

    [Authored("No arrow points to it when it is off screen.")] public bool LevelIndicatorDisabled { get; init; }

    /// <summary>The arrow that points to it.</summary>
    public SceneObject? OutOfScreenIndicator { get; set; }

    /// <summary>Shows that it was hurt.</summary>
    public void FlashDamage() => _flashLeft = FlashOnHitDuration;

    /// <summary>Hides or shows it with all that burns on it.</summary>
    public void SetVisible(bool isVisible)
    {
        if (CharacterModel is { } model)
            model.Active = isVisible;
        foreach (var damageOverTime in Perks.DamageOverTimes)
            damageOverTime.SetEffectVisible(isVisible);
    }

    protected override void UpdateAnimators()
    {
        base.UpdateAnimators();
        if (!_isJackpotAnimation)
            return;

        _isJackpotAnimation = false;
        Animator?.Trigger("Jackpot");
    }

    private void UpdateLooks(float seconds)
    {
        var tint = BurningColor();
        if (_flashLeft > 0f)
        {
            tint = FlashOnHitColor.Faded(Math.Clamp(_flashLeft / FlashOnHitDuration, 0f, 1f));
            _flashLeft -= seconds;
        }
        _looks.Tint(tint, IsCloaked() ? CamoCloakAlpha : 1f);
    }

    private Color BurningColor()
    {
        var tint = default(Color);
        foreach (var damageOverTime in Perks.DamageOverTimes)
            if (damageOverTime.IsEffectActive)
                tint = damageOverTime.Properties.Type == DamageOverTimeType.Fire ? FireTint : OtherTint;
        return tint;
    }

    private void UpdateFeet(float seconds)
    {
        if (!Controller.State.IsGrounded)
        {
            _airborne += seconds;
            return;
        }

        if (Controller.State.JustGotGrounded && _airborne >= MinAirborneTimeForLandSound)
        {
            Audio.Play("PlayerLand");
            RunPools.Spawn("LandingDust", Controller.Bottom);
        }
        _airborne = 0f;
        if (Movement.Current != MovementState.Walking || (_sinceFootstep += seconds) < TimeBetweenFootsteps)
            return;

        _sinceFootstep = 0f;
        Audio.Play(FootstepSfx);
    }
}
