using Drovane.Run.Combat;

namespace Drovane.Run.Effects;

/// <summary>Strikes one enemy near its fighter, again and again, and knows when that fighter's skill runs. Then the sky darkens.</summary>
public abstract class SkillAura : Component
{
    private const string Overlay = "VFX_ThunderStormBackgroundOverlay";

    private FadingLook? _overlay;
    private bool _hasBegun;

    public bool IsSkillActive { get; private set; }

    protected DrovaneCharacter Owner { get; private set; } = null!;

    /// <summary>Seconds until the next strike.</summary>
    protected float NextIn { get; set; }

    protected sealed override void OnCreated() => Owner = Require<DrovaneCharacter>();

    protected sealed override void OnUpdate(float seconds)
    {
        if (IsSkillActive != Owner.Skills.HasActiveSkills)
            Switch(!IsSkillActive);
        _hasBegun = true;
        if (Owner.Health is { CurrentHealth: > 0 } && (NextIn -= seconds) <= 0f)
            Tick();
    }

    /// <param name="isFresh">The skill has just begun, rather than come along from the room before.</param>
    protected abstract void Activate(bool isFresh);

    protected virtual void Deactivate() { }

    protected abstract void Tick();

    protected DrovaneCharacter? PickFoe(float radius)
    {
        DrovaneCharacter? picked = null;
        var seen = 0;
        using var foes = Foes.Near(Owner, Position, radius);
        foreach (var foe in foes)
            if (foe.Health is { TemporaryInvulnerable: false } && foe.Object.Layer != DrovaneLayerManager.NoCollisionLayer
                && Rng.Range(0, ++seen) == 0)
                picked = foe;
        return picked;
    }

    private void Switch(bool isOn)
    {
        IsSkillActive = isOn;
        if (Owner.IsPlayer)
            (_overlay ??= Owner.Perks.Wear<FadingLook>(Overlay))?.IsShown = isOn;
        if (isOn)
            Activate(_hasBegun);
        else
            Deactivate();
    }
}
