using Drovane.Model.Run;
using Drovane.Run.Combat;

namespace Drovane.Run.Weapons;

/// <summary>Ties a hero to an enemy, who is hurt again and again meanwhile.</summary>
public sealed class ProjectileHarpoonBeam : ProjectileLinkBeam
{
    private float _interval = 0.5f;
    private float _nextIn;

    /// <summary>A new line to that enemy, or more time for the one that holds it.</summary>
    public static void Tie(DrovaneCharacter hero, SceneObject enemy)
    {
        var perks = hero.Perks;
        perks.HarpoonLinkBeams.RemoveWhere(static beam => !beam.Object.ActiveInScene);
        foreach (var held in perks.HarpoonLinkBeams)
        {
            if (held.Node0 != hero.Object || held.Node1 != enemy)
                continue;

            held.LifeTime = perks.HarpoonTime;
            return;
        }

        Throw(hero, enemy);
    }

    private static void Throw(DrovaneCharacter hero, SceneObject enemy)
    {
        var perks = hero.Perks;
        if (hero.HandleWeapon?.CurrentWeapon is not PlayerWeapon { ProjectileLinkBeamPrefab: { } template }
            || RunPools.Take<ProjectileLinkBeam>(template.Name) is not { } beam)
            return;

        beam.Initialize(hero, hero.Object, enemy, damage => damage.ApplyPercentage(hero.Perks.HarpoonDamagePercentage), perks.HarpoonTime);
        beam.Object.Active = true;
        perks.HarpoonLinkBeams.Add(beam);
    }

    protected override void InternalInitialize(DrovaneCharacter? character, Func<int, int>? damageModifier)
    {
        base.InternalInitialize(character, damageModifier);
        _nextIn = 0f;
        Object.GetBelow<HarpoonSplitBeamOnTouch>(inactive: true)?.Initialize(character);
        if (character is { Perks.IsHarpoon: true })
            _interval = MathF.Max(character.Perks.HarpoonDamageTickInterval, ShortestTick);
    }

    protected override void OnUpdate(float seconds)
    {
        if (LifeTime <= 0f || (_nextIn -= seconds) > 0f || TargetHealth is not { } target)
            return;

        _nextIn = _interval;
        target.Damage(Touch.DamageCaused, Object, Touch.InvincibilityDuration, Touch.InvincibilityDuration);
        if (Touch.EffectOnHitPrefab is { } effect)
            RunPools.Spawn(effect.Name, target.Position)?.Palette = Object.Palette;
    }
}
