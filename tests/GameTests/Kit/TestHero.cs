using Drovane.Kit;
using Drovane.Run.Combat;

namespace Drovane.GameTests.Kit;

/// <summary>A hero of the usual size in a room of plain boxes.</summary>
internal sealed class TestHero : IDisposable
{
    public const float Height = 1.25f;
    public const float Width = 0.8f;

    private static readonly (string, Key)[] Keys =
    [
        ("Left", Key.A), ("Right", Key.D), ("Up", Key.W), ("Down", Key.S), ("Jump", Key.Space), ("Reload", Key.R), ("SwitchWeapon", Key.Q),
    ];

    public TestHero(Action<SceneObject>? equip = null)
    {
        foreach (var (action, key) in Keys)
            Actions.Choose(action, [key]);
        Input = new SceneObject("Input").Add(new InputManager { IsMobile = true });
        var o = new SceneObject("Hero", active: false) { Layer = Layers.Index("Player") };
        o.Add(new BoxCollider { Size = new(Width, Height), Offset = new(0f, Height / 2f) });
        o.Add(new Health { DestroyOnDeath = false });
        Controller = o.Add<Controller>();
        Character = o.Add<Character>();
        o.Add<HorizontalMovement>();
        Jump = o.Add<JumpAbility>();
        equip?.Invoke(o);
        o.Active = true;
    }

    public Headless World { get; } = new();

    public InputManager Input { get; }

    public Character Character { get; }

    public Controller Controller { get; }

    public JumpAbility Jump { get; }

    public float X => Character.Position.X;

    /// <summary>Height of the feet.</summary>
    public float Y => Character.Position.Y;

    public void Dispose()
    {
        World.Dispose();
        foreach (var (action, _) in Keys)
            Actions.Choose(action, null);
        Assert.Empty(World.Errors);
    }

    public void Hold(float x, float y = 0f) => Input.PrimaryMovement = new(x, y);

    public void Step(int count = 1) => World.Step(count);

    /// <summary>A solid box by its left lower corner and size.</summary>
    public static SceneObject Block(float left, float bottom, float width, float height, string layer = "Platforms")
    {
        var o = new SceneObject(layer) { Layer = Layers.Index(layer), Position = new(left + width / 2f, bottom + height / 2f) };
        o.Add(new BoxCollider { Solid = true, Size = new(width, height) });
        return o;
    }

    public static SceneObject Slope(params Vector2[] points)
    {
        var o = new SceneObject("Slope") { Layer = Layers.Index("Platforms") };
        o.Add(new EdgeCollider { Solid = true, Points = [.. points] });
        return o;
    }
}
