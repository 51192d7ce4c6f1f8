namespace Drovane.Run.Effects;

/// <summary>A piece of floor that warns, and then does something to whoever stands there.</summary>
public interface IZoneEffect
{
    /// <summary>Who is credited with it.</summary>
    void SetOwner(SceneObject owner);

    /// <summary>Switches its object on, at that place. It switches itself off.</summary>
    void Spawn(Vector2 position);
}
