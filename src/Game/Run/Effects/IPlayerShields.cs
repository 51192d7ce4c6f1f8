using Drovane.Run.Combat;

namespace Drovane.Run.Effects;

/// <summary>All shields of one hero. A hero without them has null.</summary>
public interface IPlayerShields : IPerkAgent
{
    /// <summary>The generator's shield stands.</summary>
    bool IsShieldUp { get; }

    /// <summary>Takes the next hit.</summary>
    bool IsShieldAuraActive { get; }

    bool CanStartEmergencyShellShield { get; }

    /// <summary>Seconds that the shield of the hero's skill still lasts.</summary>
    float SkillShieldRemainingLifetime => 0f;

    /// <summary>In milliseconds.</summary>
    int GetStealthCloakDurationToNextStart() => 0;

    void Initialization(DrovaneCharacter owner);

    /// <summary>Nothing hurts any more, until the next room.</summary>
    void ForceSetInvulnerable();

    void InitEmergencyShellShield();

    void StartEmergencyShellShield(float seconds);

    void ShieldAuraOnHit();

    void StartPostHitShield(float seconds);

    void StartReviveShield(float seconds);

    void StartPersonalShield(float seconds);

    /// <summary>May be called every frame, like its end.</summary>
    void StartAerialProtection();

    void EndAerialProtection();
}
