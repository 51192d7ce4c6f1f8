namespace Drovane.Engine;

/// <summary>A piece of an atlas page.</summary>
public readonly record struct Region(int Page, Vector2 UvMin, Vector2 UvMax);
