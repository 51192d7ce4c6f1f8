using Drovane.Kit;
using Drovane.Run.Combat;
using Drovane.Run.Perks;

namespace Drovane.Run.Weapons;

// Perks of its target that act on the shot.
public partial class DrovaneProjectile
{
    private float _ownPace = 1f;
    private float _wellSeconds;

    /// <summary>True when it is gone.</summary>
    private bool SufferFoe(float seconds)
    {
        if (FindFoe() is not { } foe)
            return false;

        var perks = foe.Perks;
        var pace = _ownPace;
        if (foe.Movement.Current == MovementState.Idle)
            pace *= 1f + perks.TimeStopProjectilePercentage / 10000f;
        else if (foe.Movement.Current == MovementState.Walking)
            pace *= 1f + perks.RoadRunnerProjectilePercentage / 10000f;
        if (perks.IsGravityWellPerk && Vector2.Distance(Position, foe.Position) < perks.GravityWellRadius)
        {
            pace *= 1f + perks.GravityWellSlowdown / 10000f;
            if (IsLostInWell(foe, perks, seconds))
                return true;
        }
        TimeModifier = perks.IsStopBulletsPerk && foe.IsStopBulletsActive ? 0f : MathF.Max(pace, 0f);
        if (perks.IsDeflectionShieldPerk && Vector2.Distance(Position, foe.Position) < perks.DeflectionShieldRadius)
            Deflect(Position - foe.Position, perks.DeflectionShieldStrength);
        return false;
    }

    // Turned against its own side as it is fired.
    private void MindConfusion()
    {
        if (DamageOnTouch is not { } touch || FindFoe() is not { Perks.IsConfusion: true, IsConfusionActive: true })
            return;

        IsConfusion = true;
        touch.TargetLayerMask |= DrovaneLayerManager.OwnCompositeLayerMask(OwnerCharacter);
    }

    private DrovaneCharacter? FindFoe()
    {
        if (OwnerCharacter.OrNull()?.Combatant?.Opponent is { } opponent)
            return opponent;

        return IsPlayerProjectile ? null : DrovaneLevelManager.Player;
    }

    private bool IsLostInWell(DrovaneCharacter foe, DrovaneCharacterPerks perks, float seconds)
    {
        if (perks.GravityWell is { } well)
            well.ProjectilesInRange = true;
        // It just came in.
        if (perks.IsSuperGravityWellPerk && _orbitAround is null && _wellSeconds == 0f
            && Rng.Range(0, 10000) < perks.SuperGravityWellChance)
            StartOrbit(perks.SuperGravityWellSpeed, foe.Object, perks.GravityWellRadius);

        _wellSeconds += seconds;
        var tick = perks.GravityWellDestroyTickDuration / 1000f;
        if (_wellSeconds <= tick)
            return false;

        _wellSeconds -= tick;
        if (Rng.Range(0, 10000) >= perks.GravityWellDestroyProbability)
            return false;

        Vanish();
        return true;
    }
}
