using Drovane.Run.Combat;

namespace Drovane.Run.Effects;

// What fighters ask of the helpers that perks bring into a room. A helper is a component that can do this;
// a fighter whose perks bring none holds null, and nothing is asked.

public interface IPerkAgent
{
    SceneObject Object { get; }

    bool Enabled { get; set; }
}

/// <summary>A beam between two things, or between a thing and a place.</summary>
public interface IProjectileLinkBeam : IPerkAgent
{
    float LifeTime { get; set; }

    bool Joins(SceneObject one, SceneObject other);

    void Initialize(DrovaneCharacter? owner, SceneObject from, SceneObject to, Func<int, int>? damageModifier, float seconds);

    /// <summary>Begins at a place and follows a shot, until that ends or the trail is let go.</summary>
    void InitializeTrail(DrovaneCharacter owner, Vector2 from, SceneObject shot, Func<int, int> damageModifier, float seconds);

    /// <summary>The trail stays as it is, up to this place.</summary>
    void LetGo(Vector2 at);
}
