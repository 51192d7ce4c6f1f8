namespace Drovane.Run.Combat;

/// <summary>What a fighter picked up for a while. The defaults are those of one who picked up nothing.</summary>
public interface IPowerUps
{
    static readonly IPowerUps None = new Nothing();

    bool IsAttackSpeedUp => false;

    int AttackSpeedUpPercent => 0;

    bool IsProjectileDamageUp => false;

    int ProjectileDamageUp => 0;

    void UpdateDurations() { }

    private sealed class Nothing : IPowerUps;
}
