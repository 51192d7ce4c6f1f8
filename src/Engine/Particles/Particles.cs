namespace Drovane.Engine;

public enum ParticleShape
{
    /// <summary>From one point in all directions.</summary>
    Point,

    /// <summary>From anywhere in a circle outwards.</summary>
    Circle,

    /// <summary>From anywhere in a rectangle along its right axis.</summary>
    Box,

    /// <summary>From one point around its right axis.</summary>
    Cone,

    /// <summary>From anywhere on an upright line along its right axis.</summary>
    Line,
}

public enum ParticleEnd
{
    Nothing,

    /// <summary>Switches the object off, which returns an effect to its pool.</summary>
    SwitchOff,

    Destroy,
}

/// <summary>Many short-lived copies of one sprite: smoke, sparks, splinters.</summary>
public sealed partial class Particles : Drawable
{
    [Authored("What flies.", Required = true)] public Sprite? Sprite { get; set; }

    // When.

    [Authored("New ones each second.")] public float Rate { get; set; }
    [Authored("Times and numbers of those that come at once, such as 0 12, 0.2 5.")] public List<Vector2> Bursts { get; init; } = [];
    [Authored("How long new ones come.")] public float Seconds { get; set; } = 1f;
    [Authored("Begins anew after that time.")] public bool Loop { get; set; }
    [Authored("Starts as if it had played once already.")] public bool Prewarm { get; init; }
    [Authored("Plays whenever it is switched on.")] public bool Auto { get; init; } = true;
    [Authored("The most at one time.")] public int Max { get; set; } = 200;
    [Authored("What happens when the last one is gone.")] public ParticleEnd AtEnd { get; set; }
    [Authored("On real time it moves during a pause. Left out: on a canvas, not in the room.")] public bool? Real { get; set; }

    // Where and whereto.

    [Authored("The shape from which they come.")] public ParticleShape Shape { get; init; }
    [Authored("Radius of the circle.")] public float Radius { get; set; } = 0.5f;
    [Authored("Size of the rectangle; its height is that of the line.")] public Vector2 Area { get; set; } = Vector2.One;
    [Authored("Degrees by which they differ from the right axis to either side.")] public float Spread { get; set; }
    [Authored("They stay with the object when it moves.")] public bool Local { get; init; }

    // How each one is.

    [Authored("Seconds that one lives.")] public FloatRange Life { get; set; } = 0.5f;
    [Authored("World units a second.")] public FloatRange Speed { get; set; } = 1f;
    [Authored("Width in world units.")] public FloatRange Size { get; set; } = 0.5f;
    [Authored("Degrees by which it is turned at first.")] public FloatRange Turned { get; init; }
    [Authored("Degrees a second.")] public FloatRange Spin { get; init; }
    [Authored("Always points where it flies.")] public bool Pointed { get; init; }
    [Authored("Fall in world units a second, each second.")] public FloatRange Gravity { get; init; }
    [Authored("Share of its speed that it loses in a second.")] public FloatRange Drag { get; init; }
    [Authored("Its size over its life, as a share.")] public Curve? SizeOverLife { get; init; }
    [Authored("Its speed over its life, as a share.")] public Curve? SpeedOverLife { get; init; }

    // Colours multiply each other.

    [Authored("Colour by the time at which it comes.")] public ParticleColor? StartColor { get; set; }
    [Authored("Colour over its life.")] public ParticleColor? ColorOverLife { get; set; }
    [Authored("Colour by its speed.")] public ParticleColor? ColorBySpeed { get; set; }
    [Authored("The speeds at which that gradient begins and ends.")] public FloatRange ColorSpeeds { get; init; } = new(0f, 1f);
    [Authored("Width of the ink around all of them together, in canvas units.")] public float Ink { get; init; }
    [Authored("Size of a white core, as a share.")] public float Core { get; init; }
}
