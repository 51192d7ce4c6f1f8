using static Drovane.Model.Run.CoreGameModel;
using static Drovane.Model.Run.StatModifier;

namespace Drovane.Run.Combat;

// Cloaks: enemies can't see whoever wears one.
public partial class DrovaneCharacter
{
    private double _cloakedUntil;
    private bool _isStealthCloaked;

    public bool IsCloaked() => Time.Now < _cloakedUntil || _isStealthCloaked;

    /// <summary>The stealth cloak of a skill hides it anyway.</summary>
    public void StartCamoCloakPowerUp(float seconds)
    {
        if (!_isStealthCloaked)
            _cloakedUntil = Time.Now + seconds;
    }

    /// <summary>Whether somebody can't find it. Its own side always can.</summary>
    public bool ShouldDetectionBeIgnoredBy(SceneObject detector) =>
        (detector.GetAbove<DrovaneCharacter>() is not { } other || other == this || other.IsHostileToPlayer != IsHostileToPlayer)
        && (IsCloaked() || Decoys.StandIn is not null);

    private void UpdateHeroStealth()
    {
        _isStealthCloaked = Perks.IsHeroStealth && Skills.HasActiveSkills;
        if (_isStealthCloaked)
            _cloakedUntil = 0d;
    }

    // After a safe room always, in a safe one never, else by luck.
    private void ApplyCamoCloak()
    {
        UpdateHeroStealth();
        var chance = GetPercentage(ModifierTypes.CamoCloak);
        var status = CurrentRun?.CamoStatus;
        if (status == CamoStatusRoom.AfterSafe || (status != CamoStatusRoom.Safe && Roll(chance)))
            StartCamoCloakPowerUp(StatsCalculator?.GetStatAbsolute(ModifierTypes.CamoCloak) ?? 0);
    }
}
