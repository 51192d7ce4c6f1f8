using Drovane.Data;
using Drovane.GameTests.Kit;
using Drovane.GameTests.Model;
using Drovane.Kit;
using Drovane.Model.Run;
using Drovane.Run;
using Drovane.Run.Combat;
using Drovane.Run.Weapons;
using static Drovane.Model.Run.StatModifier;

namespace Drovane.GameTests.Run.Combat;

/// <summary>A room with a floor, a hero of a running run, and whatever enemies a test sends in.</summary>
internal sealed class Fray : IDisposable
{
    private readonly TestPlayer _player = new();

    public Fray(params (ModifierTypes Type, int Value, OperationTypes Operation)[] heroStats)
    {
        World = new Headless();
        Data.Enemies.Add(new EnemyData { Id = "Beetle", BaseHitPoints = 1000, BaseMeleeDamage = 100, BaseProjectileDamage = 60,
            TargetTypes = [TargetTypes.Ground] });
        Data.Enemies.Add(new EnemyData { Id = "Toad", BaseHitPoints = 5000, BaseMeleeDamage = 300, TargetTypes = [TargetTypes.Boss] });
        HeroStats = new FixedStats([(ModifierTypes.HitPoints, 1000, OperationTypes.Absolute), .. heroStats]);
        Run = _player.Model.CoreGameModel = new CoreGameModel { StatsCalculator = HeroStats, BaseDamage = 100 };
        Run.RoomToRoomState.Health = 1000;
        Room = new SceneObject("Room").Add(new DrovaneLevelManager { LevelBounds = new Box(-50f, -5f, 100f, 30f) });
        TestHero.Block(-50f, -1f, 100f, 1f);
    }

    public Headless World { get; }

    public GameData Data => _player.GameData;

    public TestPlayer Player => _player;

    public CoreGameModel Run { get; }

    public DrovaneLevelManager Room { get; }

    public FixedStats HeroStats { get; }

    public DrovaneCharacter Hero => DrovaneLevelManager.Player ?? AddHero();

    public void Dispose()
    {
        World.Dispose();
        _player.Dispose();
        // Heroes go without shields here.
        Assert.DoesNotContain(World.Errors, error => !error.Contains("PlayerShieldManager"));
    }

    public DrovaneCharacter AddHero(float x = 0f)
    {
        var hero = MakeFighter("Hero", "Player", x, o => o.Add(new DrovaneCharacter { CharacterType = CharacterType.Player }));
        Room.Players.Add(hero);
        World.Step();
        return hero;
    }

    /// <summary>One that has a row in the game data, ready to fight.</summary>
    public DrovaneCharacter AddEnemy(string id = "Beetle", float x = 10f, Action<SceneObject>? equip = null)
    {
        var enemy = SendEnemy(id, x, equip);
        World.Step();
        return enemy;
    }

    /// <summary>Another player's hero, as strong as this one. The match is on.</summary>
    public DrovaneCharacter AddOpponent()
    {
        var opponent = AddEnemy();
        Room.Enemies.Remove(opponent);
        opponent.InitAsEnemyPlayer(null, Hero);
        DrovaneLevelManager.EnemyPlayer = opponent;
        Run.EnemyPlayerStatsCalculator = HeroStats;
        Room.IsPvpMatchActive = true;
        return opponent;
    }

    /// <summary>The same, before its first frame.</summary>
    public DrovaneCharacter SendEnemy(string id = "Beetle", float x = 10f, Action<SceneObject>? equip = null)
    {
        var enemy = MakeFighter(id, "Enemies", x, o =>
        {
            o.Add(new DrovaneDamageOnTouch { TargetLayerMask = LayerMask.Of("Player") });
            equip?.Invoke(o);
            return o.Add(new DrovaneCharacter { CharacterType = CharacterType.AI });
        });
        Room.Enemies.Add(enemy);
        Room.TotalEnemies++;
        return enemy;
    }

    /// <summary>A shot of that fighter, to hit with.</summary>
    public static DrovaneProjectile Shoot(DrovaneCharacter owner)
    {
        var o = new SceneObject("Shot", active: false) { Position = new(0f, 20f) };
        o.Add(new BoxCollider { Size = new(0.2f) });
        o.Add<DrovaneDamageOnTouch>();
        var shot = o.Add<DrovaneProjectile>();
        shot.SetOwner(owner.Object);
        o.Active = true;
        return shot;
    }

    private static DrovaneCharacter MakeFighter(string name, string layer, float x, Func<SceneObject, DrovaneCharacter> add)
    {
        var o = new SceneObject(name, active: false) { Layer = Layers.Index(layer), Position = new(x, 0f) };
        o.Add(new BoxCollider { Size = new(TestHero.Width, TestHero.Height), Offset = new(0f, TestHero.Height / 2f) });
        o.Add(new Health());
        o.Add<Controller>();
        o.Add<HorizontalMovement>();
        o.Add<JumpAbility>();
        var fighter = add(o);
        o.Active = true;
        return fighter;
    }

    /// <summary>Stats that stay as they are, however often they are asked for anew.</summary>
    internal sealed class FixedStats : DrovaneStatsCalculator
    {
        private readonly List<StatModifier> _stats;

        public FixedStats(IEnumerable<(ModifierTypes Type, int Value, OperationTypes Operation)> stats) : base(rebuild: false)
        {
            _stats = [.. stats.Select(stat => new StatModifier(stat.Type, stat.Value, stat.Operation))];
            Rebuild();
        }

        public override void Rebuild()
        {
            base.Rebuild();
            _stats.ForEach(AddStat);
        }
    }
}
