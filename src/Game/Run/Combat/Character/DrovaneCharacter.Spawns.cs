using Drovane.Kit;
using Drovane.Run.Effects;
using Drovane.Run.Weapons;

namespace Drovane.Run.Combat;

// What perks throw into the room now and then.
public partial class DrovaneCharacter
{
    private const float DisabledSeconds = 3600f;
    private const float HoverGap = 0.05f;
    private const float FloorReach = 30f;
    private const int ForcedBubbleHits = 1000;

    private double _lastMagicBubble;
    private double _lastFloatingMine;
    private double _lastTrimerang;
    private float _iceNovaCooldown;
    private float _poisonTrailCooldown;

    /// <summary>Where its shots appear.</summary>
    public virtual Vector2 ProjectileSpawnPosition => (HandleWeapon?.CurrentWeapon as ProjectileWeapon)?.SpawnPosition ?? Position;

    /// <summary>The floor under it; its feet if there is none.</summary>
    public Vector2 FloorBelow =>
        Physics.Ray(Position, -Vector2.UnitY, FloorReach, Controller.PlatformMask, out var floor, solids: true)
            ? floor.Point
            : new Vector2(Position.X, Controller.Bounds.Bottom);

    /// <summary>A bubble that something else makes.</summary>
    public void ForceSpawnMagicBubble(Vector2 position)
    {
        if (Perks.IsMagicBubble)
            RunPools.Spawn("MagicBubble", position)?.Get<MagicBubble>()?.Initialize(
                Vector2.UnitY, this, ForcedBubbleHits, Perks.MagicBubbleDuration, isSuper: false);
    }

    private void UpdatePeriodicSpawns()
    {
        if (Perks.IsGrenadePerk && Time.Now - Perks.LastGrenadeThrowTime > Perks.GrenadeThrowInterval)
            SpawnGrenade();
        if (DrovaneLevelManager.Instance is not { } room || Condition.Current == CharacterCondition.Dead)
            return;

        if (!room.IsLevelCompleted)
            UpdateWaves();
        if (room.IsAllEnemiesKilled || HandleWeapon?.CurrentWeapon is not { } weapon)
            return;

        if (Perks.IsMagicBubble && IsDue(ref _lastMagicBubble, Perks.MagicBubbleInterval))
            SpawnMagicBubble(weapon);
        if (Perks.IsFloatingMinesPerk && IsDue(ref _lastFloatingMine, Perks.FloatingMinesSpawnInterval))
            SpawnFloatingMine(weapon);
        if (Perks.IsTrimerang && CurrentTarget.Exists())
            SpawnTrimerang(CurrentTarget);
    }

    private static bool IsDue(ref double last, float interval)
    {
        if (Time.Now - last <= interval)
            return false;

        last = Time.Now;
        return true;
    }

    private void UpdateWaves()
    {
        if (Perks.IsIceNovaPerk && (_iceNovaCooldown -= Time.Delta) < 0f)
            SpawnIceNova();
        if (!Perks.IsPoisonTrailPerk || (_poisonTrailCooldown -= Time.Delta) >= 0f
            || Movement.Current is not (MovementState.Walking or MovementState.Jumping or MovementState.Falling
                or MovementState.Jetpacking))
            return;

        _poisonTrailCooldown = Perks.PoisonTrailCloudEmissionCooldown;
        RunPools.Spawn("PoisonTrailToxicCloud", Position)?.Get<DamageOverTimeArea>()?.OnSpawn(
            this, Perks.PoisonTrailDamage, Perks.PoisonTrailDamageTickInterval, Perks.PoisonTrailToxicCloudLifetime);
    }

    private void SpawnIceNova()
    {
        _iceNovaCooldown = Perks.IceNovaCooldown;
        if (RunPools.Spawn("IceNova", Position) is not { } nova)
            return;

        if (nova.Get<ElementalWave>() is { } wave)
        {
            _iceNovaCooldown += wave.TotalWaveDuration;
            wave.DeployIceNova(this);
            return;
        }

        _iceNovaCooldown = DisabledSeconds;
        S.Log.Error("ElementalWave component is missing from the IceNova prefab. Ice Nova disabled.");
    }

    private void SpawnGrenade()
    {
        Perks.LastGrenadeThrowTime = Time.Now;
        if (RunPools.Take<DrovaneProjectile>("Grenade") is not { } grenade)
            return;

        grenade.Position = Position;
        grenade.SetOwner(Object);
        grenade.IsSpecial = true;
        (grenade.AreaDamage, grenade.AreaRadius) = (Perks.GrenadeDamage, Perks.GrenadeRadius);
        grenade.Object.Active = true;
        grenade.SetDirection(FacingVector);
    }

    private void SpawnMagicBubble(Weapon weapon)
    {
        if (RunPools.Take<MagicBubble>("MagicBubble") is not { } bubble)
            return;

        bubble.Position = AboveFloor(bubble.BubbleRadius);
        bubble.Object.Active = true;
        bubble.Initialize(GetAim(weapon), this, Perks.MagicBubbleHits, Perks.MagicBubbleDuration, Perks.IsSuperMagicBubblePerk);
    }

    private void SpawnFloatingMine(Weapon weapon)
    {
        if (RunPools.Take<FloatingMine>("FloatingMine") is not { } mine)
            return;

        mine.Object.Position = AboveFloor(mine.ColliderRadius);
        mine.Object.Active = true;
        mine.Initialize(GetAim(weapon), this);
    }

    // The first one comes an interval after there is somebody to throw at.
    private void SpawnTrimerang(Character target)
    {
        if (_lastTrimerang == 0d)
            _lastTrimerang = Time.Now;
        if (!IsDue(ref _lastTrimerang, Perks.TrimerangInterval))
            return;

        Audio.Play("TrimerangThrow");
        if (_trimerangs?.Next() is not { } o || o.Get<DrovaneProjectile>() is not { } projectile)
            return;

        o.Position = ProjectileSpawnPosition;
        projectile.SetWeapon(null);
        projectile.SetOwner(Object);
        projectile.IsSpecial = true;
        projectile.ProjectileDamageModifier = Perks.TrimerangPrimaryPercent;
        o.Get<SpawnProjectilesOnDeath>()?.SetDamageModifier(Perks.TrimerangSecondaryPercent);
        o.Active = true;
        projectile.SetDirection(DirectionTo(target.Position));
    }

    // So that nothing round begins in the floor.
    private Vector2 AboveFloor(float radius)
    {
        var place = ProjectileSpawnPosition;
        var height = place.Y - Controller.Bounds.Bottom;
        return radius > height ? place + new Vector2(0f, radius - height + HoverGap) : place;
    }

    private static Vector2 GetAim(Weapon weapon) => weapon.Flipped ? -weapon.Object.Right : weapon.Object.Right;

    private Vector2 DirectionTo(Vector2 place)
    {
        var way = place - Position;
        return way.Length() > 1e-5f ? Vector2.Normalize(way) : Vector2.Zero;
    }
}
