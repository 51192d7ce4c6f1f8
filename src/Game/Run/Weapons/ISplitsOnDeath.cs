namespace Drovane.Run.Weapons;

/// <summary>A shot whose end sends out others.</summary>
public interface ISplitsOnDeath
{
    void SetDamageModifier(int modifier);
}
