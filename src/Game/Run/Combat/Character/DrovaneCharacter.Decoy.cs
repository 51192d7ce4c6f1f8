using Drovane.Run.Effects;

namespace Drovane.Run.Combat;

// Who is seen, and who draws the eyes in another's place.
public partial class DrovaneCharacter
{
    private const float DecoyDelay = 1f;

    private SceneObject? _decoyTarget;
    private SceneObject? _targetBeforeDecoy;
    private double _cloakedUntil;
    private bool _isStealthCloaked;

    /// <summary>A hero's decoy is out, or an enemy falls for one.</summary>
    public bool IsDecoyActive { get; private set; }

    public DrovaneCharacter? ActiveDecoy { get; private set; }

    /// <summary>Whom the other side aims at.</summary>
    public DrovaneCharacter DecoyOrSelf => ActiveDecoy is { Object.ActiveInScene: true } decoy ? decoy : this;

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
        && (IsCloaked() || IsDecoyActive);

    /// <summary>A decoy came out, or was there when this fighter came.</summary>
    public void OnDecoyActivated(Decoy decoy)
    {
        if (IsHero && decoy.Owner == this)
            (IsDecoyActive, ActiveDecoy) = (true, decoy.Object.Get<DrovaneCharacter>());
        else if (IsEnemy && Brain is { } brain)
        {
            // Who has not seen anybody yet looks round first.
            if (brain.Target is null && Object.ActiveInScene && Enabled)
                Run(LookForDecoy(decoy));
            else
                TurnToDecoy(decoy.Object);
        }
    }

    public void OnDecoyDeactivated(Decoy decoy)
    {
        if (IsHero && decoy.Owner == this)
            (IsDecoyActive, ActiveDecoy) = (false, null);
        else if (IsEnemy && Brain is { } brain)
        {
            if (brain.Target == decoy.Object)
                brain.Target = _targetBeforeDecoy == decoy.Object ? null : _targetBeforeDecoy;
            IsDecoyActive = false;
            _decoyTarget = null;
            _targetBeforeDecoy = null;
        }
    }

    private IEnumerator<Wait> LookForDecoy(Decoy decoy)
    {
        yield return Wait.Seconds(DecoyDelay);

        if (Brain?.Target is not null && decoy.Object.ActiveInScene)
            TurnToDecoy(decoy.Object);
    }

    private void TurnToDecoy(SceneObject decoy)
    {
        if (Brain is not { } brain)
            return;

        if (brain.Target != decoy)
            _targetBeforeDecoy = brain.Target;
        brain.Target = _decoyTarget = decoy;
        IsDecoyActive = true;
    }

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
        var chance = GetPercentage(Model.Run.StatModifier.ModifierTypes.CamoCloak);
        var status = CurrentRun?.CamoStatus;
        if (status == Model.Run.CoreGameModel.CamoStatusRoom.AfterSafe
            || (status != Model.Run.CoreGameModel.CamoStatusRoom.Safe && Roll(chance)))
            StartCamoCloakPowerUp(StatsCalculator?.GetStatAbsolute(Model.Run.StatModifier.ModifierTypes.CamoCloak) ?? 0);
    }
}
