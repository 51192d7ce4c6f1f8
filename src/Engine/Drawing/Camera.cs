namespace Drovane.Engine;

/// <summary>Shows the room from where its object stands.</summary>
public sealed class Camera : Component
{
    /// <summary>Half of the 18 cells that fill the height of the screen.</summary>
    private const float DefaultZoom = 9f;

    private static readonly List<Camera> Shown = [];

    [Authored("Half of the visible height in world units.")] public float Zoom { get; set; } = DefaultZoom;

    [Authored("What is seen where nothing is drawn, if this is the main camera.")] public Color Background { get; set; }
    [Authored("The part of the screen it fills, 0 to 1: left, bottom, right, top.")]
    public Box Viewport { get; set; } = new(0f, 0f, 1f, 1f);

    /// <summary>A sprite it draws into instead of the screen, made for that by <c>new Sprite(id, size)</c>.</summary>
    public Sprite? Target { get; set; }

    /// <summary>
    /// Layers with parallax move along by their share of its way from the middle of the room. Left out: the camera itself.
    /// </summary>
    public Vector2? Focus { get; set; }

    /// <summary>The main camera then shows the room blurred, as behind a screen.</summary>
    public bool IsOutOfFocus { get; set; }

    /// <summary>The camera that fills the screen, if any.</summary>
    public static Camera? Main
    {
        get
        {
            foreach (var camera in Shown)
                if (camera.Target is null)
                    return camera;

            return null;
        }
    }

    /// <summary>Width of the picture for its height.</summary>
    public float Aspect => Area.Width / Area.Height;

    /// <summary>What is seen of the world.</summary>
    public Box Bounds => View.Seen;

    internal static List<Camera> All => Shown;

    internal View View
    {
        get
        {
            var area = Area;
            var toCanvas = Matrix3x2.CreateTranslation(-Position) * Matrix3x2.CreateRotation(-Rotation * (MathF.PI / 180f))
                * Matrix3x2.CreateScale(area.Height / (2f * Zoom)) * Matrix3x2.CreateTranslation(area.Center);
            return new(toCanvas, Box.Around(Position, new Vector2(area.Width / area.Height, 1f) * (2f * Zoom)), Focus ?? Position);
        }
    }

    /// <summary>The part of the canvas that it fills, or the whole sprite it draws into.</summary>
    internal Box Area
    {
        get
        {
            var size = Target?.Size ?? Screen.CanvasSize;
            return new(Viewport.Min * size, Viewport.Max * size);
        }
    }

    /// <summary>From the world to the screen, in canvas units from the lower left.</summary>
    public Vector2 ToScreen(Vector2 world) => Vector2.Transform(world, View.FromWorld);

    public Vector2 ToWorld(Vector2 screen) => Matrix3x2.Invert(View.FromWorld, out var back) ? Vector2.Transform(screen, back) : Position;

    protected override void OnEnabled() => Shown.Add(this);

    protected override void OnDisabled() => Shown.Remove(this);
}
