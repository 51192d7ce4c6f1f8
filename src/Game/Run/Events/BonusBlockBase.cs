using Drovane.Kit;

namespace Drovane.Run.Events;

/// <summary>A block that lets something out when the hero bumps it from below, a few times.</summary>
public abstract class BonusBlockBase : Component, IHear<EngineEvent>
{
    // The hero has a body and a hitbox, which come in one after the other.
    private const float RestSeconds = 0.3f;

    private Animator? _animator;
    private SceneObject? _spawned;
    private string _path = "";
    private double _readyAt;

    [Authored("What it lets out.", Required = true)] public SceneObject SpawnedObject { get; init; } = null!;

    [Authored("How often.")] public int NumberOfAllowedHits { get; init; } = 3;

    [Authored("Is full again when the hero returns to a checkpoint.")] public bool ResetOnDeath { get; init; }

    [Authored("Seconds that the thing takes to come out.")] public float SpawnSpeed { get; init; } = 0.2f;

    [Authored("Where it goes, from the block.")] public Vector2 SpawnDestination { get; init; }

    [Authored("It slides out of the top; else it is there at once.")] public bool AnimateSpawn { get; init; } = true;

    public int NumberOfHitsLeft { get; private set; }

    void IHear<EngineEvent>.Hear(in EngineEvent e)
    {
        if (ResetOnDeath && e.Type == EngineEventType.Respawn)
            Initialization();
    }

    /// <summary>The thing is in its place and switched on.</summary>
    protected abstract void OnReleased(SceneObject spawned);

    protected override void OnStart() => Initialization();

    protected override void OnTouchBegin(Collider other)
    {
        var isHero = DrovaneLevelManager.Instance?.PlayerLayerMask.Has(other.Object.Layer) == true && other.Object.Tag != "Decoy";
        if (!isHero || NumberOfHitsLeft == 0 || other.Position.Y >= Position.Y || Time.Now < _readyAt)
            return;

        _readyAt = Time.Now + RestSeconds;
        NumberOfHitsLeft--;
        Maybe.PlayerModel?.CoreGameModel?.RoomState.SetCounter(_path, NumberOfHitsLeft);
        _animator?.Trigger("Hit");
        _animator?.SetBool("Off", NumberOfHitsLeft < 1);
        Audio.Play("BlockPop");
        Release(_spawned!);
    }

    private void Initialization()
    {
        _path = Object.Path;
        _animator = GetBelow<Animator>();
        // Where waves go on after a restart, so does the count.
        var saved = DrovaneLevelManager.Instance?.DrovaneLevel is { IsEndlessWaves: true } ? S.PlayerModel.CoreGameModel?.RoomState : null;
        NumberOfHitsLeft = saved?.CounterExists(_path) == true ? saved.GetCounter(_path) : NumberOfAllowedHits;
        _animator?.SetBool("Off", NumberOfHitsLeft < 1);
        _spawned ??= SpawnedObject.CopyInactive();
    }

    private void Release(SceneObject spawned)
    {
        spawned.Active = false;
        spawned.Position = AnimateSpawn ? Position : Position + SpawnDestination;
        spawned.Active = true;
        if (AnimateSpawn)
            Tween.Move(spawned, Position + SpawnDestination + Vector2.UnitY * (Get<BoxCollider>()?.Size.Y ?? 0f), SpawnSpeed);
        OnReleased(spawned);
    }
}
