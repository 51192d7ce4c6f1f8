namespace Drovane.Run.Effects;

/// <summary>What a shield is for. Of several, the one with the highest number is seen.</summary>
public enum ShieldType
{
    AerialProtection = 20,
    NecroshieldSuit = 30,
    PersonalShield = 35,
    ReviveShield = 40,
    PostHitInvulnerability = 50,
    EmergencyShell = 60,
    ShieldGenerator = 65,
    SafetyBubble = 70,
    PowerUpShield = 80,
    SkillShield = 90,
    ShieldWard = 100,
}

/// <summary>One shield of a hero, standing while its object is active. Its manager counts its time.</summary>
public sealed class PlayerShield : Component
{
    private float _flickerFrom;

    [Authored("What it is for.", Required = true)] public ShieldType ShieldType { get; set; }

    [Authored("Nothing hurts its hero meanwhile.")] public bool IsInvulnerable { get; init; } = true;

    [Authored("How it is seen.", Required = true)] public SceneObject Look { get; set; } = null!;

    [Authored("Shown as well shortly before it ends.")] public SceneObject? Flicker { get; set; }

    [Authored("How long before its end.")] public float FlickerSeconds { get; init; } = 1f;

    [Authored("Sounds when it goes up.")] public string DeploySfx { get; init; } = "DeployShield";

    /// <summary>Seconds.</summary>
    public float RemainingLifetime { get; set; }

    /// <summary>Its time stands still, and it protects all the same.</summary>
    public bool IsPaused { get; set; }

    public bool IsActive => Object.Active;

    public void Activate(float seconds)
    {
        RemainingLifetime = seconds;
        _flickerFrom = MathF.Min(FlickerSeconds, seconds);
        Object.Active = true;
        Audio.PlayAt(DeploySfx, Position);
    }

    public void Deactivate()
    {
        RemainingLifetime = 0f;
        Object.Active = false;
    }

    /// <summary>False once its time is up.</summary>
    public bool Age(float seconds)
    {
        if (!IsPaused)
            RemainingLifetime -= seconds;
        return RemainingLifetime > 0f;
    }

    /// <param name="isSeen">No other shield is more important.</param>
    public void Show(bool isSeen)
    {
        Look.Active = isSeen;
        Flicker?.Active = isSeen && RemainingLifetime <= _flickerFrom;
    }
}
