using Drovane.Run.Ai;

namespace Drovane.Run.Hazards;

/// <summary>Hangs above its bell pull. A touch of the pull lets it down on whoever is below; then it is hauled up again.</summary>
public sealed class Chandelier : Component
{
    private enum Stage
    {
        Hangs,
        Shakes,
        Falls,
        Lies,
        Rises,
    }

    private const float Gravity = 70f;
    private const float DeepestFloor = 20f;
    private const float ShakeWidth = 0.07f;
    private const float ShakePace = 60f;

    private Stage _stage;
    private float _passed;
    private float _floor;

    [Authored("What falls, below this object. Its place is its lowest point.", Required = true)] public SceneObject? Lustre { get; init; }

    [Authored("What hurts, below the lustre. Switched on while it falls.", Required = true)] public SceneObject? Blow { get; init; }

    [Authored("Shows where it will land.", Required = true)] public WarnMark? Mark { get; init; }

    [Authored("The height of the room at which it hangs.")] public float HangsAt { get; init; } = 4.4f;

    [Authored("Seconds from the touch to the fall.")] public float ShakeSeconds { get; init; } = 0.7f;

    [Authored("Seconds it lies there.")] public float LieSeconds { get; init; } = 1.2f;

    [Authored("Seconds on the way up.")] public float RiseSeconds { get; init; } = 6f;

    [Authored("How wide the warning is to either side.")] public float Radius { get; init; } = 1.7f;

    protected override void OnEnabled()
    {
        Enter(Stage.Hangs);
        Blow!.Active = false;
        Lustre!.Position = new(Position.X, HangsAt);
    }

    protected override void OnTouchBegin(Collider other)
    {
        if (_stage != Stage.Hangs || !DrovaneLayerManager.PlayerLayerMask.Has(other.Object.Layer))
            return;

        Enter(Stage.Shakes);
        _floor = Physics.Ray(Lustre!.Position, -Vector2.UnitY, DeepestFloor, DrovaneLayerManager.ObstaclesNotOneWayLayerMask, out var floor,
            solids: true)
            ? floor.Point.Y : Position.Y;
        Mark!.Show(new(Position.X, _floor), Radius, ShakeSeconds);
        Audio.PlayAt("Lever", Position);
    }

    protected override void OnUpdate(float seconds)
    {
        _passed += seconds;
        switch (_stage)
        {
            case Stage.Shakes:
                Lustre!.Position = new(Position.X + MathF.Sin(_passed * ShakePace) * ShakeWidth, HangsAt);
                if (_passed >= ShakeSeconds)
                {
                    Enter(Stage.Falls);
                    Blow!.Active = true;
                }
                break;
            case Stage.Falls:
                Lustre!.Position = new(Position.X, MathF.Max(_floor, HangsAt - Gravity * _passed * _passed / 2f));
                if (Lustre.Position.Y <= _floor)
                    Land();
                break;
            case Stage.Lies when _passed >= LieSeconds:
                Enter(Stage.Rises);
                break;
            case Stage.Rises:
                Lustre!.Position = new(Position.X, float.Lerp(_floor, HangsAt, MathF.Min(_passed / RiseSeconds, 1f)));
                if (_passed >= RiseSeconds)
                    Enter(Stage.Hangs);
                break;
        }
    }

    private void Land()
    {
        Enter(Stage.Lies);
        Audio.PlayAt("ChandelierCrash", Position);
        // The touch of the last stretch is told with the next step of physics.
        After(0.05f, () => Blow!.Active = false);
    }

    private void Enter(Stage stage) => (_stage, _passed) = (stage, 0f);
}
