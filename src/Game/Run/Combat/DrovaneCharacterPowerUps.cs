namespace Drovane.Run.Combat;

public enum PowerUpModifierType
{
    PlayerShield = 0,
    ProjectileDamage = 1,
    AttackSpeed = 2,
}

public enum PowerUpAnchor
{
    Center = 0,
    Top = 1,
}

/// <summary>What a fighter picked up for a while. All of it ends with the last one. Percentages are hundredths of a percent.</summary>
public sealed class DrovaneCharacterPowerUps
{
    private float _secondsLeft;

    public bool IsPowerUpActive => _secondsLeft > 0f;

    public bool IsProjectileDamageUp { get; private set; }

    public int ProjectileDamageUp { get; private set; }

    public bool IsAttackSpeedUp { get; private set; }

    public int AttackSpeedUpPercent { get; private set; }

    /// <summary>What shows it.</summary>
    public SceneObject? ActivePowerUp { get; private set; }

    /// <summary>How far that reaches above the head.</summary>
    public float HeightOnHead { get; private set; }

    public void StartPowerUp(PowerUpModifierType powerUpModifierType, float lifetime, int percentIncrease)
    {
        if (!Enum.IsDefined(powerUpModifierType))
            throw new ArgumentOutOfRangeException(nameof(powerUpModifierType));

        _secondsLeft = lifetime;
        if (powerUpModifierType == PowerUpModifierType.ProjectileDamage)
            (IsProjectileDamageUp, ProjectileDamageUp) = (true, percentIncrease);
        else if (powerUpModifierType == PowerUpModifierType.AttackSpeed)
            (IsAttackSpeedUp, AttackSpeedUpPercent) = (true, percentIncrease);
    }

    public void StartRevolverUp(float lifetime) => _secondsLeft = lifetime;

    public void StopRevolverUp() => _secondsLeft = 0f;

    public void AddActivePowerUpObject(SceneObject? powerUp, Vector2 bounds, PowerUpAnchor anchor) =>
        (ActivePowerUp, HeightOnHead) = (powerUp, anchor == PowerUpAnchor.Top ? bounds.Y : 0f);

    public void UpdateDurations()
    {
        _secondsLeft -= Time.Delta;
        if (IsPowerUpActive)
            return;

        (ActivePowerUp, HeightOnHead) = (null, 0f);
        IsProjectileDamageUp = IsAttackSpeedUp = false;
    }
}
