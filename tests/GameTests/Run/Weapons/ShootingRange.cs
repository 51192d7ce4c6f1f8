using Drovane.Data;
using Drovane.GameTests.Kit;
using Drovane.GameTests.Model;
using Drovane.Kit;
using Drovane.Run;
using Drovane.Run.Combat;
using Drovane.Run.Weapons;

namespace Drovane.GameTests.Run.Weapons;

/// <summary>A shooting range: a hero of the shipped content on a floor at height 0, and targets that stay where they are put.</summary>
internal sealed class ShootingRange : IDisposable
{
    private readonly TestPlayer _player = new();
    private readonly List<DrovaneProjectile> _shots = [];
    private readonly Dictionary<DrovaneCharacter, int> _hits = [];

    public ShootingRange(string weapon = "WeaponRifle")
    {
        World = new Headless();
        AddRows("Target");
        var pools = new SceneObject("Pools", active: false) { Tag = "CoreGamePoolContainer" };
        pools.Add<PoolManager>();
        pools.Add<ServiceAutoRegister>();
        pools.Active = true;
        Input = new SceneObject("Input").Add(new InputManager { IsMobile = true });
        Room = new SceneObject("Room").Add(new DrovaneLevelManager { LevelBounds = new Box(-20f, -5f, 20f, 20f) });
        TestHero.Block(-40f, -1f, 80f, 1f);

        var hero = Assets.Template("Heroes/Hero")!.CopyInactive(at: new Vector2(0f, 0.63f));
        hero.Get<CharacterHandleWeapon>()!.InitialWeapon = Assets.Get<Weapon>(weapon);
        hero.Active = true;
        Hero = hero.Require<DrovaneCharacter>();
        Room.Players.Add(Hero);
        World.Step(3);
        Hero.ProjectileBaseDamage = 100;
    }

    public Headless World { get; }

    public GameData Data => _player.GameData;

    public InputManager Input { get; }

    public DrovaneLevelManager Room { get; }

    public DrovaneCharacter Hero { get; }

    public PlayerWeapon Weapon => (PlayerWeapon)Hero.HandleWeapon!.CurrentWeapon!;

    public string? Target => Hero.CurrentTarget?.Object.Tag;

    /// <summary>Everything in the air.</summary>
    public IReadOnlyList<DrovaneProjectile> Shots
    {
        get
        {
            _shots.Clear();
            Scenes.FindAll(_shots);
            return _shots;
        }
    }

    public void Dispose()
    {
        World.Dispose();
        _player.Dispose();
        Assert.DoesNotContain(World.Errors, error => !error.Contains("PlayerShieldManager"));
    }

    /// <summary>One unit wide and high, told apart by its tag.</summary>
    public DrovaneCharacter AddTarget(string tag, float x, float y = 0.5f, string id = "Target", Action<SceneObject>? equip = null)
    {
        var o = new SceneObject(id, active: false) { Tag = tag, Layer = DrovaneLayerManager.EnemiesLayer, Position = new(x, y) };
        o.Add(new BoxCollider());
        o.Add<Health>();
        o.Add(new Controller { Gravity = 0f });
        o.Add(new DrovaneDamageOnTouch());
        var target = o.Add(new DrovaneCharacter { CharacterType = CharacterType.AI });
        equip?.Invoke(o);
        o.Active = true;
        target.Health!.OnHit += () => _hits[target] = Hits(target) + 1;
        Room.Enemies.Add(target);
        return target;
    }

    public int Hits(DrovaneCharacter target) => _hits.GetValueOrDefault(target);

    public void AddRows(params string[] enemies) =>
        _player.GameData.Enemies.AddRange(enemies.Select(id => new EnemyData { Id = id, BaseHitPoints = 1_000_000 }));

    public void Step(int count = 1) => World.Step(count);

    public static void AddPool(string id) => S.PoolManager!.CreatePoolIfNotExists(Assets.Template(id), 4, allowGrow: true);

    /// <summary>A wall by its left side, from the floor up.</summary>
    public static SceneObject Wall(float left, float height = 20f) => TestHero.Block(left, 0f, 0.5f, height);
}
