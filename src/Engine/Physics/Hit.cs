namespace Drovane.Engine;

/// <summary>What a cast found.</summary>
public readonly struct Hit
{
    public Collider Collider { get; init; }

    public SceneObject Object => Collider.Object;

    /// <summary>Where the two met. To be asked before what was hit moves on.</summary>
    public Vector2 Point => IsWide ? Collider.Nearest(Centre) : Centre;

    /// <summary>Away from what was hit; against the cast if that began inside.</summary>
    public Vector2 Normal { get; init; }

    /// <summary>How far the cast came; 0 if it began inside.</summary>
    public float Distance { get; init; }

    /// <summary>The distance as a part of the whole cast.</summary>
    public float Fraction { get; init; }

    /// <summary>Where the middle of the circle or box was then.</summary>
    public Vector2 Centre { get; init; }

    /// <summary>The cast was a circle or a box.</summary>
    internal bool IsWide { get; init; }
}
