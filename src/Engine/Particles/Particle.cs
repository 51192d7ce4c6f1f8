namespace Drovane.Engine;

/// <summary>One speck: numbers only, kept side by side with the others of its source.</summary>
internal struct Particle
{
    public Vector2 At;
    public Vector2 Speed;
    public float Age;
    public float Life;
    public float Size;
    public float Turn;
    public float Spin;
    public float Gravity;
    public float Drag;

    /// <summary>Its own number from 0 to 1, for everything that differs between particles.</summary>
    public float Chance;

    /// <summary>How far its source had played when it came, 0 to 1.</summary>
    public float Born;
}
