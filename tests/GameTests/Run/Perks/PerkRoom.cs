using Drovane.GameTests.Kit;
using Drovane.GameTests.Model.Run;
using Drovane.Kit;
using Drovane.Model.Run;
using Drovane.Run;
using Drovane.Run.Combat;
using Drovane.Run.Perks;
using Drovane.Run.Weapons;

namespace Drovane.GameTests.Run.Perks;

/// <summary>A run on the shipped tables, in a room with a floor: the hero may take perks, fight and go on to the next room.</summary>
internal sealed class PerkRoom : IDisposable
{
    // A newcomer has too little health to lose some and be healed.
    private const int HeroLevel = 15;

    private readonly PlayedRun _played = new();
    private SceneObject _room = null!;

    /// <param name="prepare">What the player does before the run.</param>
    public PerkRoom(Action? prepare = null)
    {
        S.PlayerModel.CharactersModel.CurrentCharacter!.Level = HeroLevel;
        prepare?.Invoke();
        Assert.Equal(Drovane.Model.Commands.ModelCommandErrorType.Ok, _played.Start(1));
        World = new Headless();
        AddService<PoolManager>("CoreGamePoolContainer");
        Perks = AddService<PerksManager>();
        PetPerks = AddService<PetPerksManager>();
        Input = new SceneObject("Input").Add(new InputManager { IsMobile = true });
        EnterRoom();
    }

    public Headless World { get; }

    public PerksManager Perks { get; }

    public PetPerksManager PetPerks { get; }

    public InputManager Input { get; }

    public DrovaneLevelManager Room { get; private set; } = null!;

    public DrovaneCharacter Hero { get; private set; } = null!;

    public DrovaneCharacterPerks State => Hero.Perks;

    public PlayerWeapon Gun => (PlayerWeapon)Hero.HandleWeapon!.CurrentWeapon!;

    public CoreGameModel Run => _played.Run;

    public Drovane.Data.GameData Data => _played.Player.GameData;

    /// <summary>Takes a perk that may always be taken.</summary>
    public void Take(string perkId)
    {
        Assert.True(Perks.AddAndEnablePerk(perkId, Drovane.Model.Run.AddPerkCommand.PerkSources.Merchant), perkId);
        World.Step();
    }

    /// <summary>Switches an effect on with these numbers, whatever the tables say.</summary>
    public void Apply(string effect, params int[] values) => PerkEffects.Find(effect)!(State,
        new Perk(Perks, new Drovane.Data.PerksData { Id = effect, Effect = effect, EffectsStats = [.. values] }, Hero, isNew: true,
            isPicked: true));

    /// <summary>A red shot from the right.</summary>
    public DrovaneProjectile ShootAtHero(DrovaneCharacter enemy, float distance = 4f)
    {
        var shot = Assets.Template("BallShot")!.CopyInactive(at: Hero.Position + new Vector2(distance, 0f)).Require<DrovaneProjectile>();
        enemy.ProjectileBaseDamage = 90;
        shot.SetOwner(enemy.Object);
        shot.Object.Active = true;
        shot.SetDirection(-Vector2.UnitX);
        return shot;
    }

    public void AddWall(float x) => TestHero.Block(x, 0f, 1f, 19f).SetParent(_room);

    /// <summary>Another room with another body for the hero, who keeps health and perks.</summary>
    public void GoOn()
    {
        _room.Destroy();
        World.Step();
        EnterRoom();
    }

    public DrovaneCharacter AddEnemy(float x, int health = 1_000_000, float y = 0.5f, string id = "EnemyBeetle")
    {
        var o = new SceneObject(id, _room, active: false) { Layer = DrovaneLayerManager.EnemiesLayer, Position = new(x, y) };
        o.Add(new BoxCollider());
        o.Add<Health>();
        o.Add(new Controller { Gravity = 0f });
        o.Add<HorizontalMovement>();
        o.Add(new DrovaneDamageOnTouch());
        var enemy = o.Add(new DrovaneCharacter { CharacterType = CharacterType.AI });
        o.Active = true;
        Room.EnemySpawned(enemy, addToTotal: true);
        enemy.Health!.OnDeath += () => Room.EnemyKilled(enemy);
        World.Step();
        enemy.Health.MaximumHealth = enemy.Health.CurrentHealth = health;
        return enemy;
    }

    /// <summary>The pet comes along, knowing nothing but these perks of its tree.</summary>
    public DrovaneCharacter AddPet(string id, params string[] learned)
    {
        CastMembers.SelectPet(id, row => learned.Contains(row.PerkEffect));
        Run.InitPetCharacter(id);
        Run.SetupPetCharacter();
        var pet = Assets.Template("Pets/" + id)!.CopyInactive(_room, Hero.Position).Require<DrovaneCharacter>();
        Room.SetFriendlyPetCharacter(pet);
        pet.Object.Active = true;
        pet.InitAsFriendlyPet(isTempPet: false);
        World.Step(3);
        return pet;
    }

    /// <summary>The hero no longer shoots by itself, in this room.</summary>
    public void HoldFire() => Hero.FindAbility<CharacterAutoAimShoot>()!.SetAutoShoot(false);

    /// <summary>Hits the hero as that enemy.</summary>
    public void HurtHero(DrovaneCharacter by, int damage = 100) => Hero.Health!.Damage(damage, by.Object);

    public void Dispose()
    {
        World.Dispose();
        _played.Dispose();
        Assert.Empty(World.Errors);
    }

    private void EnterRoom()
    {
        _room = new SceneObject("Room");
        Room = _room.Add(new DrovaneLevelManager { LevelBounds = new Box(-20f, -5f, 20f, 20f) });
        TestHero.Block(-40f, -1f, 80f, 1f).SetParent(_room);
        var hero = Assets.Template("Heroes/Hero")!.CopyInactive(_room, new Vector2(0f, 0.63f));
        Hero = hero.Require<DrovaneCharacter>();
        Room.Players.Add(Hero);
        hero.Active = true;
        World.Step(3);
    }

    private static T AddService<T>(string tag = "") where T : Component, IService, new()
    {
        var o = new SceneObject(typeof(T).Name, active: false) { Tag = tag };
        var service = o.Add<T>();
        o.Add<ServiceAutoRegister>();
        o.Active = true;
        return service;
    }
}
