namespace Drovane.Run.Hazards;

/// <summary>A rain of stones that falls through the whole room.</summary>
public sealed class TowerLevelCataclysm : Component
{
    private readonly List<SceneObject> _falling = [];
    private ObjectPool? _stones;

    [Authored("What falls.", Required = true)] public SceneObject? Stone { get; init; }
    [Authored("How many fall each time.")] public int MaxObjectsSpawned { get; init; } = 100;
    [Authored("How much higher than its row a stone may begin.")] public FloatRange Height { get; init; } = new(0f, 1f);
    [Authored("The distance between two stones of a row.")] public FloatRange Density { get; init; } = new(0f, 1f);
    [Authored("How much higher each row begins.")] public float NewRowYOffset { get; init; } = 0.5f;
    [Authored("Units a second.")] public float FallSpeed { get; init; } = 10f;

    public bool IsCataclysmEnabled => _falling.Count > 0;

    private static Box Room => DrovaneLevelManager.Instance?.LevelBounds ?? Box.Empty;

    /// <summary>A second one adds to the first.</summary>
    public void SpawnCataclysmObjects()
    {
        var room = Room;
        if (room.IsEmpty)
            return;

        _stones ??= new ObjectPool(Stone!, MaxObjectsSpawned, mayGrow: true, Object);
        var corner = new Vector2(room.Left, room.Top);
        for (var i = 0; i < MaxObjectsSpawned; i++)
        {
            corner.X += Rng.Range(Density.Min, Density.Max);
            if (_stones.Spawn(corner + new Vector2(0f, Rng.Range(Height.Min, Height.Max))) is { } stone)
                _falling.Add(stone);
            if (corner.X > room.Right)
                corner = new(room.Left, corner.Y + NewRowYOffset);
        }
    }

    protected override void OnUpdate(float seconds)
    {
        for (var i = _falling.Count - 1; i >= 0; i--)
        {
            _falling[i].Position -= new Vector2(0f, FallSpeed * seconds);
            if (_falling[i].Position.Y >= Room.Bottom)
                continue;

            _stones!.Return(_falling[i]);
            _falling.RemoveAt(i);
        }
    }

    protected override void OnDestroyed() => _stones?.Dispose();
}
