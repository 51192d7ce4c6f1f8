namespace Drovane.Run.Ai;

/// <summary>An action that comes to an end by itself, for decisions that wait for it.</summary>
public interface IEnding
{
    bool IsDone { get; }
}

/// <summary>An action that minds the edge of the enemies' part of the room.</summary>
public interface IBoundsBouncer
{
    /// <summary>Its fighter was put back, sideways or up and down.</summary>
    void Bounce(bool x, bool y);
}
