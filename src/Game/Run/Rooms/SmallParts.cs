/*
 * Holds small components that each change the object they sit on or its room. AutoLevelBounds and
 * LowQualityBehaviour act once by themselves, at the start or on creation; ScaleToParent,
 * MoveCurve and VFX_Pet_FarmingDog_Rotate act on each update. They share no state with each other.
 */
using Drovane.Run.Combat;

namespace Drovane.Run.Rooms;

/// <summary>Measures a room: its edges are those of everything solid in it.</summary>
[Order(-450)]
public sealed class AutoLevelBounds : Component
{
    [Authored("Measures as soon as the room begins.")] public bool UpdateBoundsOnStart { get; init; } = true;

    public void ComputeBounds()
    {
        // Takes the parent's bounds, or the object's own where it has no parent.
        if (Get<DrovaneLevelManager>() is { } room)
            room.LevelBounds = (Object.Parent ?? Object).Bounds;
        else
            Log.Error("AutoLevelBounds: No Drovane Level Manager component in game object.");
    }

    protected override void OnStart()
    {
        if (UpdateBoundsOnStart)
            ComputeBounds();
    }
}

public enum AwakeBehaviour
{
    DeleteChildren = 0,
    RemoveDeathEffectFromHealth = 1,
    DeleteSelf = 2,
    Scale = 3,
}

/// <summary>Spares slow computers some of the looks.</summary>
public sealed class LowQualityBehaviour : Component
{
    [Authored("What it spares.")] public AwakeBehaviour Behaviour { get; init; }
    [Authored("Times its size.")] public Vector2 ScaleMultiplier { get; init; } = Vector2.One;

    protected override void OnCreated()
    {
        // Without stored settings, or with low quality switched off, the object stays as it was.
        if (S.PlayerPrefs is not { } prefs || !prefs.GetBool("SettingsLowGraphicsQuality"))
            return;

        switch (Behaviour)
        {
            case AwakeBehaviour.DeleteChildren:
                // Loops over a copy, as destroying a child may change Children.
                foreach (var child in Object.Children.ToArray())
                    child.Destroy();
                break;
            case AwakeBehaviour.RemoveDeathEffectFromHealth:
                if (Get<Health>() is { } health)
                    health.DeathEffect = null;
                break;
            case AwakeBehaviour.DeleteSelf:
                Object.Destroy();
                break;
            case AwakeBehaviour.Scale:
                Object.LocalScale *= ScaleMultiplier;
                break;
        }
    }
}

/// <summary>Keeps as large as the body it hangs on.</summary>
public sealed class ScaleToParent : Component
{
    private Collider? _body;

    [Authored("Times the size of the body.")] public float ScaleFactor { get; init; } = 1f;

    protected override void OnStart() => _body = Object.Parent?.GetAbove<Collider>();

    protected override void OnUpdate(float seconds)
    {
        // Once the body or the parent is gone, the last scale stays.
        if (!_body.Exists() || Object.Parent is not { } parent)
            return;

        var size = _body.Bounds.Size;
        var scale = parent.Scale;
        // Local scale is multiplied by the parent's, so that is divided out: a body 4 by 2 under a
        // parent scaled 2 gives 2 at factor 1.
        Object.LocalScale = new(MathF.Max(size.X, size.Y) / MathF.Max(scale.X, scale.Y) * ScaleFactor);
    }
}

/// <summary>Moves to and fro for ever, during a pause too.</summary>
public sealed class MoveCurve : Component
{
    /// <summary>
    /// Each update sets home plus an offset instead of adding to the position, so no error builds
    /// up.
    /// </summary>
    private Vector2 _home;

    [Authored("How far it is at each moment of a round, 0 to 1.", Required = true)] public Curve? Curve { get; init; }
    [Authored("Seconds for a round.")] public float CurveDuration { get; init; } = 1f;
    [Authored("The way that it goes.")] public Vector2 DirectionModulator { get; init; } = Vector2.UnitY;

    protected override void OnCreated() => _home = Object.LocalPosition;

    /// <summary>
    /// The remainder begins each round anew: with 2 seconds a round, time 5 reads the curve at 1.
    /// </summary>
    protected override void OnUpdate(float seconds) =>
        Object.LocalPosition = _home + DirectionModulator * Curve!.At((float)(Time.Real % CurveDuration));
}

/// <summary>Turns round and round, as the light around a digging dog does.</summary>
public sealed class VFX_Pet_FarmingDog_Rotate : Component
{
    [Authored("Degrees a frame.")] public float RotationSpeed { get; init; }

    /// <summary>
    /// Scaled by the time passed: at speed 3, an update as long as two steps turns 6 degrees.
    /// </summary>
    protected override void OnUpdate(float seconds) => Object.LocalRotation += RotationSpeed * seconds / Time.Step;
}
