using Drovane.Kit;

namespace Drovane.Run.Combat;

// The turret that is set up by holding the stick up.
public partial class DrovaneCharacter
{
    private const float StickUp = 0.9f;
    private const float StickReleased = 0.4f;
    private const float ReleaseGrace = 0.25f;
    private const float TurretDistance = 1.5f;

    private float _turretLeft;
    private float _stickReleasedFor;
    private bool _isDeploying;
    private bool _mustReleaseStick;

    private void UpdateMiniTurret(float seconds)
    {
        if (!Perks.IsMiniTurret || Input is not { } input)
            return;

        var stick = input.PrimaryMovement.Y;
        if (_mustReleaseStick)
            _mustReleaseStick = stick >= StickReleased;
        else if (_isDeploying)
            Deploy(stick, seconds);
        else if (stick > StickUp)
            StartDeploying();
    }

    private void StartDeploying()
    {
        (_isDeploying, _turretLeft, _stickReleasedFor) = (true, Perks.MiniTurretSpawnDuration, 0f);
        if (Perks.MiniTurretSpawnVfx is not { } effect)
            return;

        effect.Get<FollowTarget>()?.GoWith(Object);
        effect.Position = Position;
        effect.Active = true;
        Audio.PlayAt("PlayerAllyMiniTurretDeploy", Position);
    }

    // Let go for a moment, it may still go on.
    private void Deploy(float stick, float seconds)
    {
        if (stick > StickUp && (_turretLeft -= seconds) <= 0f)
            SpawnMiniTurret();
        else if (stick < StickReleased && (_stickReleasedFor += seconds) >= ReleaseGrace)
            _isDeploying = false;
        if (!_isDeploying && Perks.MiniTurretSpawnVfx is { } effect)
            effect.Active = false;
    }

    private void SpawnMiniTurret()
    {
        (_isDeploying, _mustReleaseStick) = (false, true);
        if (Perks.MiniTurret is not { } turret)
            return;

        turret.Object.Active = true;
        turret.RespawnAt(Position, turret.InitialFacing);
        // Not into a wall.
        if (!Physics.Ray(Position, FacingVector, TurretDistance, DrovaneLayerManager.ObstaclesLayerMask, out _))
            turret.Position += FacingVector * TurretDistance;
        turret.Brain?.TransitionToState("Deployment");
    }
}
