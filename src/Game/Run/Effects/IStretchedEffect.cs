namespace Drovane.Run.Effects;

/// <summary>An effect that reaches from one place to another.</summary>
public interface IStretchedEffect
{
    void Stretch(Vector2 from, Vector2 to);
}
