using Drovane.Kit;
using Drovane.Run.Combat;

namespace Drovane.Run.Pawns;

public enum FixModes
{
    OnSpawn = 0,
    WhileIdle = 1,
    Always = 2,
}

/// <summary>Keeps an ally at its place beside its hero: at first, while it has nothing to do, or always.</summary>
public sealed class AllyFixOnPlayer : CharacterAbility
{
    private LevelBoundsAbility? _bounds;
    private float _left;

    [Authored("When.")] public FixModes FixModes { get; init; }

    [Authored("For how long after it came.")] public float FixDuration { get; init; }

    [Authored("The state of its brain in which it has nothing to do.")] public string IdleStateName { get; init; } = "";

    [Authored("Its place, from the hero.")] public Vector2 Offset { get; init; }

    [Authored("Glides there.")] public bool InterpolatePosition { get; init; } = true;

    [Authored("Part of the way that it glides in a second.")] public float FollowPositionSpeed { get; init; } = 10f;

    private DrovaneCharacter? Hero =>
        Character is DrovaneCharacter { IsEnemyPlayerAlly: true } ? DrovaneLevelManager.EnemyPlayer : DrovaneLevelManager.Player;

    protected override void OnCreated()
    {
        base.OnCreated();
        _bounds = Get<LevelBoundsAbility>();
        SetBounds(false);
    }

    protected override void Initialization()
    {
        _left = FixDuration;
        if (Hero is not null)
            return;

        S.Log.Warning("Player is null. Disabling ability.");
        AbilityPermitted = false;
    }

    protected internal override void ProcessAbility()
    {
        if (!AbilityPermitted)
            return;

        var isBusy = FixModes == FixModes.WhileIdle && Character.Brain is { CurrentState: var state } && state?.Name != IdleStateName;
        SetBounds(isBusy);
        if (isBusy)
            return;

        FollowTargetPosition();
        if (FixModes != FixModes.OnSpawn)
            return;

        // From then on it is on its own.
        if (_left <= 0f)
        {
            AbilityPermitted = false;
            SetBounds(true);
        }
        _left -= Time.Delta;
    }

    private void FollowTargetPosition()
    {
        if (Hero is { } hero)
            Position += (hero.Position + Offset - Position) * (InterpolatePosition ? Math.Clamp(Time.Delta * FollowPositionSpeed, 0f, 1f)
                : 1f);
    }

    private void SetBounds(bool isOn)
    {
        if (_bounds is not null)
            _bounds.Enabled = isOn;
    }
}
