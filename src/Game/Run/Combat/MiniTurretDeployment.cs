using Drovane.Kit;

namespace Drovane.Run.Combat;

/// <summary>The turret that a hero sets up by holding the stick up.</summary>
internal sealed class MiniTurretDeployment(DrovaneCharacter hero)
{
    private const float StickUp = 0.9f;
    private const float StickReleased = 0.4f;
    private const float ReleaseGrace = 0.25f;
    private const float Distance = 1.5f;

    private float _secondsLeft;
    private float _releasedFor;
    private bool _isDeploying;
    private bool _mustReleaseStick;

    public void Update(float seconds)
    {
        if (!hero.Perks.IsMiniTurret || hero.Input is not { } input)
            return;

        var stick = input.PrimaryMovement.Y;
        if (_mustReleaseStick)
            _mustReleaseStick = stick >= StickReleased;
        else if (_isDeploying)
            Deploy(stick, seconds);
        else if (stick > StickUp)
            Start();
    }

    public void Spawn()
    {
        _isDeploying = false;
        _mustReleaseStick = true;
        if (hero.Perks.MiniTurret is not { } turret)
            return;

        turret.Object.Active = true;
        turret.RespawnAt(hero.Position, turret.InitialFacing);
        // Not into a wall.
        if (!Physics.Ray(hero.Position, hero.FacingVector, Distance, DrovaneLayerManager.ObstaclesLayerMask, out _))
            turret.Position += hero.FacingVector * Distance;
        turret.Brain?.TransitionToState("Deployment");
    }

    private void Start()
    {
        _isDeploying = true;
        _secondsLeft = hero.Perks.MiniTurretSpawnDuration;
        _releasedFor = 0f;
        if (hero.Perks.MiniTurretSpawnVfx is not { } effect)
            return;

        effect.Get<FollowTarget>()?.GoWith(hero.Object);
        effect.Position = hero.Position;
        effect.Active = true;
        Audio.PlayAt("PlayerAllyMiniTurretDeploy", hero.Position);
    }

    // Let go for a moment, it may still go on.
    private void Deploy(float stick, float seconds)
    {
        if (stick > StickUp && (_secondsLeft -= seconds) <= 0f)
            Spawn();
        else if (stick < StickReleased && (_releasedFor += seconds) >= ReleaseGrace)
            _isDeploying = false;
        if (!_isDeploying && hero.Perks.MiniTurretSpawnVfx is { } effect)
            effect.Active = false;
    }
}
