using Drovane.Kit;
using Drovane.Model.Records;
using Drovane.Run.Combat;

namespace Drovane.Run;

/// <summary>Runs one room: knows who fights in it and whether it is done.</summary>
public partial class DrovaneLevelManager : LevelManager
{
    /// <summary>Null between rooms.</summary>
    public static new DrovaneLevelManager? Instance => LevelManager.Instance as DrovaneLevelManager;

    /// <summary>The hero. Ask again each time: another may have taken its place.</summary>
    public static DrovaneCharacter? Player => LevelManager.Instance is { Players: [DrovaneCharacter hero, ..] } ? hero.OrNull() : null;

    /// <summary>The hero's pet.</summary>
    public static DrovaneCharacter? FriendlyPetCharacter { get; set; }

    /// <summary>The other hero of an arena match.</summary>
    public static DrovaneCharacter? EnemyPlayer { get; set; }

    public static DrovaneCharacter? EnemyPlayerPet { get; set; }

    /// <summary>Walls and whatever else stops a shot. A Health on these layers belongs to a thing, not to a fighter.</summary>
    public LayerMask ObstaclesLayerMask { get; } = LayerMask.Of("Platforms, Pushables, MovingPlatforms");

    [Authored("Where the enemies keep to.")] public Box EnemyBounds { get; set; } = Box.Empty;

    public DrovaneLevel? DrovaneLevel { get; set; }

    /// <summary>Registered enemies that live.</summary>
    public List<DrovaneCharacter> Enemies { get; } = [];

    public List<DrovaneCharacter> EnemiesKilled { get; } = [];

    public int TotalEnemies { get; set; }

    public int TotalEnemiesKilled { get; set; }

    /// <summary>Living enemies that can die.</summary>
    public int TotalMortalEnemies { get; set; }

    public bool IsLevelCompleted { get; set; }

    public bool IsPvpMatchActive { get; set; }

    /// <summary>Counters of this room for the minds of the enemies.</summary>
    public BlackboardModel Blackboard { get; } = new();

    /// <summary>Drops that no enemy carried; they fly to the hero at the end like the others.</summary>
    public List<RewardDrop> AdditionalRewardDrops { get; } = [];

    /// <summary>The tower shakes, and things fall.</summary>
    public virtual void SpawnTowerCataclysm() { }

    public virtual bool IsAllEnemiesKilled => !IsPvpMatchActive && TotalEnemiesKilled >= TotalEnemies;
}
