using Drovane.Kit;
using Drovane.Run.Combat;

namespace Drovane.Run.Ai;

/// <summary>A pet shoots at what its hero shoots at, or at the enemy nearest to the hero that the pet can see.</summary>
public sealed class AIActionPetTargetAndShoot : AIAimingAction
{
    private DrovaneCharacter _pet = null!;
    private DrovaneCharacter? _player;
    private string _shotSound = "";
    private bool _isAutoShoot = true;

    [Authored("Turns to its target, or as its hero does.")] public bool FaceTarget { get; init; } = true;

    [Authored("Takes the hero's target instead of looking for one.")] public bool ShootAtPlayersTarget { get; init; } = true;

    [Authored("How far to the sides of its look nothing may be in the way.")] public float LosRaycastWidth { get; init; } = 0.2f;

    [Authored("From its place to its eyes.")] public Vector2 DetectionOriginOffset { get; init; }

    [Authored("What it can't see through.")] public LayerMask ObstaclesLayer { get; init; }

    /// <summary>Belongs to that hero from now on, and lives.</summary>
    public void SetPlayer(DrovaneCharacter player)
    {
        FollowLifeOf(player);
        Character.Condition.Change(CharacterCondition.Normal);
    }

    /// <summary>For good: the run is over.</summary>
    public void StopAutoShoot() => _isAutoShoot = false;

    protected override void Initialization()
    {
        base.Initialization();
        _pet = (DrovaneCharacter)Character;
        _shotSound = "PetShot" + Character.Object.Name;
        FollowLifeOf(_player ?? (_pet.Combatant is { IsHero: true } hero ? hero : DrovaneLevelManager.Player));
    }

    protected override void OnDestroyed() => FollowLifeOf(null);

    protected internal override void PerformAction()
    {
        if (_player.OrNull() is not { } player)
            return;

        // Its homing shots look for the target on the pet.
        var target = _pet.CurrentTarget = ShootAtPlayersTarget ? player.CurrentTarget.OrNull() : FindTarget(player);
        if (FaceTarget)
            Look(player, target);
        if (target is null || !_isAutoShoot || player.Condition.Current == CharacterCondition.Dead)
            Rest();
        else
        {
            Aim?.SetCurrentAim(UtilsMath.Unit(MiddleOf(target.Object) - Position));
            Hands?.ShootStart();
        }
        ShowShot();
    }

    private void Look(DrovaneCharacter player, Character? target)
    {
        if (target is not null)
            Face(target.Object);
        else
            Character.Face(player.IsFacingRight ? Facing.Right : Facing.Left);
    }

    private void Rest()
    {
        Hands?.ShootStop();
        Weapon?.Interrupt();
        Aim?.SetCurrentAim(StraightAhead);
    }

    private void ShowShot()
    {
        if (Weapon is null)
            return;

        Character.Animator?.SetBool("Weapon1Shoot", IsWeaponInUse);
        if (IsWeaponInUse)
            Audio.Play(_shotSound);
    }

    private DrovaneCharacter? FindTarget(DrovaneCharacter player)
    {
        if (player.Opponent is { } opponent)
            return opponent.DecoyOrSelf is { Object.ActiveInScene: true, Condition.Current: not CharacterCondition.Dead } candidate
                && IsInSight(candidate)
                ? candidate : null;

        DrovaneCharacter? best = null;
        var nearest = float.PositiveInfinity;
        foreach (var enemy in DrovaneLevelManager.Instance?.Enemies ?? [])
        {
            var distance = Vector2.DistanceSquared(enemy.Position, player.Position);
            if (distance < nearest && enemy.Object.ActiveInScene && DrovaneLayerManager.EnemiesLayerMask.Has(enemy.Object.Layer)
                && enemy.CharacterModel is not { ActiveInScene: false } && IsInSight(enemy))
                (best, nearest) = (enemy, distance);
        }
        return best;
    }

    // Its shots need room to both sides.
    private bool IsInSight(DrovaneCharacter candidate)
    {
        var eyes = Position + DetectionOriginOffset;
        var way = MiddleOf(candidate.Object) - eyes;
        var aside = UtilsMath.Unit(new(-way.Y, way.X)) * LosRaycastWidth;
        return IsFree(eyes, way) && IsFree(eyes + aside, way) && IsFree(eyes - aside, way);
    }

    private bool IsFree(Vector2 from, Vector2 way) => !Physics.Ray(from, way, way.Length(), ObstaclesLayer, out _);

    private void FollowLifeOf(DrovaneCharacter? player)
    {
        if (_player?.Health is { } old)
        {
            old.OnDeath -= OnPlayerDeath;
            old.OnRevive -= OnPlayerRevive;
        }
        _player = player;
        if (player?.Health is not { } health)
            return;

        health.OnDeath += OnPlayerDeath;
        health.OnRevive += OnPlayerRevive;
    }

    private void OnPlayerDeath()
    {
        Character.Animator?.Trigger("Death");
        Character.Condition.Change(CharacterCondition.Dead);
    }

    private void OnPlayerRevive() => Character.Condition.Change(CharacterCondition.Normal);
}
