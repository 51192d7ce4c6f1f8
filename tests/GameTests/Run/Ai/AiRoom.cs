using Drovane.Data;
using Drovane.GameTests.Model;
using Drovane.Kit;
using Drovane.Run;
using Drovane.Run.Ai;
using Drovane.Run.Combat;

namespace Drovane.GameTests.Run.Ai;

/// <summary>A room from −20 to 20, for fighters whose brains are written as in the game's content.</summary>
internal sealed class AiRoom : IDisposable
{
    public const float Width = 20f;

    private static int _count;

    private readonly TestPlayer _player = new();

    public AiRoom()
    {
        World = new Headless();
        foreach (var id in new[] { "PepperOnStaff", "HotPlate", "HotPlateOnStaff", "HotFloor", "HotFloorOnStaff" })
            _player.GameData.LevelObjects.Add(new LevelObjectData { Id = id, Damage = 5000 });
        Manager = new SceneObject("Room").Add(new DrovaneLevelManager
            { LevelBounds = new(-Width, -1f, Width, 17f), EnemyBounds = new(0.5f - Width, 0f, Width - 0.5f, 16f) });
        Block(-Width, -1f, Width * 2f, 1f);
        Block(-Width - 1f, -1f, 1f, 20f);
        Block(Width, -1f, 1f, 20f);
    }

    public Headless World { get; }

    public DrovaneLevelManager Manager { get; }

    public void Dispose()
    {
        World.Dispose();
        _player.Dispose();
        Assert.Empty(World.Errors);
    }

    public void Run(float seconds) => World.Run(seconds);

    /// <summary>A hero who hangs in the air and only takes what comes.</summary>
    public DrovaneCharacter AddHero(float x, float y = 0.5f)
    {
        var o = new SceneObject("Hero", active: false) { Layer = Layers.Index("Player"), Position = new(x, y) };
        o.Add<BoxCollider>();
        o.Add(new Controller()).GravityActive(false);
        o.Add(new Health { InitialHealth = 1000, MaximumHealth = 1000, DestroyOnDeath = false, ImmuneToKnockback = true });
        var hero = o.Add(new DrovaneCharacter());
        new SceneObject("Hitbox", o) { Layer = Layers.Index("PlayerHitbox") }.Add<BoxCollider>();
        Manager.Players.Add(hero);
        o.Active = true;
        return hero;
    }

    /// <summary>One of the game's own staff.</summary>
    public DrovaneCharacter Add(string id, float x, float y)
    {
        AddRows(Assets.Template(id)!);
        var enemy = Manager.SpawnEnemy(id, new(x, y))!;
        // It learns its strength as it starts.
        World.Step();
        return enemy;
    }

    // Those it brings along need one too.
    private void AddRows(SceneObject template)
    {
        if (_player.GameData.Enemies.Exists(row => row.Id == template.Name))
            return;

        _player.GameData.Enemies.Add(new EnemyData { Id = template.Name, BaseHitPoints = 1000, BaseProjectileDamage = 90,
            BaseMeleeDamage = 120 });
        var others = new List<IBringsOthers>();
        template.GetAllBelow(others, inactive: true);
        var templates = new List<SceneObject>();
        others.ForEach(o => o.AddTemplates(templates));
        templates.ForEach(AddRows);
    }

    /// <summary>A solid box by its left lower corner and size.</summary>
    public static SceneObject Block(float left, float bottom, float width, float height, string layer = "Platforms")
    {
        var o = new SceneObject(layer) { Layer = Layers.Index(layer), Position = new(left + width / 2f, bottom + height / 2f) };
        o.Add(new BoxCollider { Solid = true, Size = new(width, height) });
        return o;
    }

    /// <summary>Somebody to look for, one unit wide and high, who stays where it is put.</summary>
    public static SceneObject Dummy(float x, float y = 0.5f, string layer = "Player")
    {
        var o = new SceneObject("Dummy") { Layer = Layers.Index(layer), Position = new(x, y) };
        o.Add(new BoxCollider { Size = Vector2.One });
        return o;
    }

    /// <summary>A fighter of one unit with the given abilities and states.</summary>
    public static AIBrain Fighter(string abilities, string states, float x = 0f, float y = 0.5f)
    {
        var name = $"Fighter{++_count}";
        S.GameData.Enemies.Add(new EnemyData { Id = name, BaseHitPoints = 100, BaseProjectileDamage = 30, BaseMeleeDamage = 40 });
        Assets.Add($"Tests/{name}.xml", $"""
            <Object Layer="Enemies">
              <BoxCollider Size="0.98 0.98"/>
              <Health DestroyOnDeath="true"/>
              <DrovaneDamageOnTouch TargetLayerMask="PlayerHitbox"/>
              <Controller/>
              <DrovaneCharacter CharacterType="AI"/>
              {abilities}
              <AIBrain>{states}</AIBrain>
            </Object>
            """);
        return Assets.Template($"Tests/{name}")!.Copy(at: new Vector2(x, y)).Require<AIBrain>();
    }
}
