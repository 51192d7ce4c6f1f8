using Drovane.Run.Combat;
using static Drovane.Model.Run.StatModifier;

namespace Drovane.Run.Hud;

/// <summary>Keeps arrows at the edge of the screen to the hero and to enemies beyond it.</summary>
// After the camera has moved.
[Order(600)]
public sealed class OutOfScreenIndicators : Component
{
    private const string EnemyArrow = "EnemyOutOfScreenIndicator";
    private const string GoldenArrow = "GoldenEnemyOutOfScreenIndicator";
    private const int EnemyArrows = 20;
    private const int GoldenArrows = 5;

    private readonly List<DrovaneCharacter> _pointedAt = [];
    private SceneObject? _heroArrow;

    /// <summary>For taking pictures.</summary>
    public static bool AreHidden { get; set; }

    [Authored("Points at the hero, drawn pointing up with its tip at its place.")] public SceneObject? HeroIndicator { get; init; }

    protected override void OnStart()
    {
        _heroArrow = HeroIndicator?.CopyInactive();
        S.PoolManager?.CreatePoolIfNotExists(Assets.Template(EnemyArrow), EnemyArrows, allowGrow: true);
        S.PoolManager?.CreatePoolIfNotExists(Assets.Template(GoldenArrow), GoldenArrows, allowGrow: true);
    }

    protected override void OnLateUpdate(float seconds)
    {
        if (Camera.Main is not { } camera || DrovaneLevelManager.Instance is not { } room)
            return;

        if (DrovaneLevelManager.Player is { } hero)
            Point(camera, hero);
        foreach (var enemy in room.Enemies)
            Point(camera, enemy);
        // Whoever is beaten off screen is in no list any more.
        for (var i = _pointedAt.Count - 1; i >= 0; i--)
            if (!_pointedAt[i].Exists() || !_pointedAt[i].Object.ActiveInScene || _pointedAt[i].Health is { CurrentHealth: <= 0 })
                Forget(_pointedAt[i]);
    }

    protected override void OnDestroyed()
    {
        for (var i = _pointedAt.Count - 1; i >= 0; i--)
            Forget(_pointedAt[i]);
        _heroArrow?.Destroy();
    }

    private void Point(Camera camera, DrovaneCharacter character)
    {
        if (ShouldPoint(character) && Edge(camera, character) is { } edge)
        {
            if (character.OutOfScreenIndicator is null && Take(character) is { } taken)
            {
                character.OutOfScreenIndicator = taken;
                _pointedAt.Add(character);
            }
            if (character.OutOfScreenIndicator is not { } arrow)
                return;

            var seen = camera.Bounds;
            arrow.Position = seen.Min + edge.Place * seen.Size;
            arrow.Rotation = edge.Turn;
            arrow.Active = true;
        }
        else if (character.OutOfScreenIndicator is not null)
            Forget(character);
    }

    private static bool ShouldPoint(DrovaneCharacter character) =>
        !AreHidden && !character.LevelIndicatorDisabled && character.Object.ActiveInScene && (!character.IsBoss || character.IsHero);

    private static ScreenEdge? Edge(Camera camera, DrovaneCharacter character)
    {
        var seen = camera.Bounds;
        var body = character.Controller?.Bounds ?? Box.Around(character.Position, Vector2.One);
        return ScreenEdge.Find(new((body.Min - seen.Min) / seen.Size, (body.Max - seen.Min) / seen.Size));
    }

    private SceneObject? Take(DrovaneCharacter character) =>
        character.IsPlayer ? _heroArrow : S.PoolManager?.Spawn((character.TargetType & TargetTypes.Golden) != 0 ? GoldenArrow : EnemyArrow);

    private void Forget(DrovaneCharacter character)
    {
        _pointedAt.Remove(character);
        if (character.OutOfScreenIndicator is not { } arrow)
            return;

        character.OutOfScreenIndicator = null;
        if (arrow == _heroArrow || S.PoolManager is null)
            arrow.Active = false;
        else
            S.PoolManager.Despawn(arrow);
    }
}
