namespace Drovane.Run.Effects;

/// <summary>Makes its hero faster for a while.</summary>
public partial class SpeedUpCharacter : Component
{
    public bool IsSpeedUpActive { get; protected set; }

    public virtual void StartSpeedUp(SpeedUpCharacterProperties properties) { }
}
