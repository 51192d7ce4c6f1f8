namespace Drovane.Run.Combat;

/// <summary>A segment of a longer body.</summary>
public interface IBodyPart
{
    /// <summary>The health that all segments share.</summary>
    Health? HeadHealth { get; }
}
