/*
 * Components that prepare a room for filming, each working on its own. Some act once at the start
 * or after a delay, such as those for the background, the overlays and the added abilities. The
 * spawner and the frame keep working with each update, and DisableOnCaptureMode is a mere mark
 * until DisableAllBelow is called. Camera and hero are looked up through the level managers, and
 * whatever is absent is passed over.
 */
using Drovane.Kit;
using Drovane.Run;
using Drovane.Run.Abilities;
using Drovane.Run.Rooms;
using Drovane.Run.Weapons;

namespace Drovane.DebugTools;

// Small things to put into a room that is filmed.

/// <summary>The camera stays where it is.</summary>
public sealed class MarketingFixedCameraOverride : Component
{
    protected override void OnUpdate(float seconds)
    {
        // Without a camera controller the component stays enabled and tries again at the next
        // update; after its one success it switches itself off.
        if (LevelManager.Instance?.CameraController is not { } camera)
            return;

        camera.Follows = false;
        Enabled = false;
    }
}

/// <summary>What is seen where the room has no picture.</summary>
public sealed class MarketingCameraOverrides : Component
{
    [Authored("The colour behind everything.")] public Color CameraClearColor { get; init; } = new(0f, 0f, 0f);

    protected override void OnStart() => Camera.Main?.Background = CameraClearColor;
}

/// <summary>Hides parts of the screen, a moment after the room has begun.</summary>
public sealed class MarketingOverlays : Component
{
    private const float DelaySeconds = 3f;

    [Authored("The touch controls stay.")] public bool EnableControls { get; init; }

    [Authored("The displays stay.")] public bool EnableUi { get; init; }

    [Authored("The hero's health bar stays.")] public bool EnableHealthBar { get; init; }

    [Authored("His laser sight stays.")] public bool EnablePlayerLaserSight { get; init; }

    protected override void OnStart() => After(DelaySeconds, Hide);

    private void Hide()
    {
        // The hero is looked up after the delay, not at the start. If there is none, the two menu
        // calls still take effect.
        var hero = DrovaneLevelManager.Player;
        DebugMenuMarketing.ShowControls(EnableControls);
        DebugMenuMarketing.ShowUi(EnableUi);
        if (!EnableHealthBar)
            hero?.GetBelow<FloatingHealthBar>()?.Enabled = false;
        if (!EnablePlayerLaserSight)
            hero?.GetBelow<DrovaneLaserSight>()?.Enabled = false;
    }
}

/// <summary>Teaches the hero ways to move that he lacks.</summary>
public sealed class MarketingPlayerComponentAdder : Component
{
    [Authored("He pushes crates.")] public bool AddPushController { get; init; }

    [Authored("He jumps off slopes.")] public bool AddSlopeJumpController { get; init; }

    protected override void OnStart()
    {
        // There is no second try: a hero who appears after the start gets nothing.
        if (DrovaneLevelManager.Player is not { } hero)
            return;

        // An ability that he already has is not added twice. The refresh below comes after both
        // additions, so that it can take in the new ones.
        if (AddPushController && hero.FindAbility<PushAbility>() is null)
            hero.Object.Add(new PushAbility());
        if (AddSlopeJumpController && hero.FindAbility<CharacterSlopeJump>() is null)
            hero.Object.Add(new CharacterSlopeJump());
        hero.RefreshAbilities();
    }
}

/// <summary>A spawner whose waves keep to the clock.</summary>
public sealed class MarketingEnemySpawner : EnemySpawner
{
    private int _currentWave;
    private float _timer;

    [Authored("No more waves come than this.")] public int MaxWaves { get; init; } = 1;

    public override void SpawnWave()
    {
        // Once MaxWaves waves have been ordered, a further call only lets go of the last enemy.
        if (_currentWave >= MaxWaves)
        {
            SpawnedEnemy = null;
            return;
        }

        // Counting from 0, wave n is due at InitialSpawnDelay + n * RespawnDelay. With 2 and 5
        // that is 2, 7 and 12 seconds.
        var due = RespawnDelay * _currentWave++ + InitialSpawnDelay;
        // An early call waits for the rest: at 4 seconds, a wave due at 7 comes in 3. A late call
        // sets the clock back to the due time, so the wait is 0 and not negative, and later waves
        // move back by the same delay.
        _timer = MathF.Min(_timer, due);
        SpawnWaveIn(due - _timer);
    }

    protected override void SpawnOnAwake()
    {
        // A spawner that is triggered remotely orders nothing here and waits for a call to
        // SpawnWave.
        if (IsWave && !IsRemoteTriggeredSpawn)
            SpawnWave();
    }

    protected override void OnUpdate(float seconds) => _timer += seconds;
}

/// <summary>Marks what a capture must not show.</summary>
public sealed class DisableOnCaptureMode : Component
{
    public static void DisableAllBelow(SceneObject room)
    {
        // The marks are collected before any object is switched off, and the whole object that
        // carries a mark goes inactive, not just the mark.
        var marked = new List<DisableOnCaptureMode>();
        room.GetAllBelow(marked);
        marked.ForEach(mark => mark.Object.Active = false);
    }
}

/// <summary>Frames what a picture of another shape will hold, around its own place in the room.</summary>
public sealed class LevelEditorFrameOverlay : Component
{
    private readonly Line[] _bars = new Line[4];

    [Authored("Width and height of the picture, in any unit.")] public Vector2 AspectRatio { get; init; } = new(5f, 4f);

    [Authored("How much the bars hide.")] public float Alpha { get; init; } = 0.5f;

    [Authored("How thick they are, in world units.")] public float Margin { get; init; } = 5f;

    protected override void OnStart()
    {
        for (var i = 0; i < _bars.Length; i++)
            _bars[i] = new SceneObject("Bar", Object)
                .Add(new Line { Width = Margin, Color = new(0.1f, 0.9f, 0.1f, Alpha), Sort = "Front" });
    }

    // The picture is as high as the camera sees at its furthest.
    protected override void OnUpdate(float seconds)
    {
        if (LevelManager.Instance?.CameraController is not { } camera)
            return;

        // MaxZoom is half the height. With 5 to 4 and a MaxZoom of 8, the half size is 10 by 8.
        var half = new Vector2(AspectRatio.X / AspectRatio.Y, 1f) * camera.MaxZoom;
        // Lines are placed by their middle, so they lie half a Margin outside and their inner
        // edges meet the frame: 12.5 and 10.5 for a Margin of 5.
        var middle = half + new Vector2(Margin / 2f);
        // The first two bars run one Margin past the frame and fill the corners; the other two
        // stop at its height, so the translucent bars do not overlap.
        Place(0, new(-half.X - Margin, middle.Y), new(half.X + Margin, middle.Y));
        Place(1, new(-half.X - Margin, -middle.Y), new(half.X + Margin, -middle.Y));
        Place(2, new(-middle.X, -half.Y), new(-middle.X, half.Y));
        Place(3, new(middle.X, -half.Y), new(middle.X, half.Y));
    }

    private void Place(int bar, Vector2 from, Vector2 to) => (_bars[bar].From, _bars[bar].To) = (from, to);
}
