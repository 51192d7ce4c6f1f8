using Drovane.Run.Effects;

namespace Drovane.Run.Combat;

/// <summary>What a decoy does to a fighter: it stands in for the hero who put it up, and enemies turn to it.</summary>
internal sealed class DecoyInfluence(DrovaneCharacter fighter)
{
    private const float LookRoundSeconds = 1f;

    private SceneObject? _lure;
    private SceneObject? _targetBefore;

    /// <summary>A hero's decoy is out, or an enemy falls for one.</summary>
    public bool IsActive { get; private set; }

    /// <summary>Whom the others see in a hero's place.</summary>
    public DrovaneCharacter? StandIn { get; private set; }

    /// <summary>It came out, or was there when this fighter came.</summary>
    public void Begin(Decoy decoy)
    {
        if (IsOwn(decoy))
            (IsActive, StandIn) = (true, decoy.Object.Get<DrovaneCharacter>());
        else if (fighter is { IsEnemy: true, Brain: { } brain })
        {
            // Who has not seen anybody yet looks round first.
            if (brain.Target is null && fighter.Object.ActiveInScene && fighter.Enabled)
                fighter.Run(LookRound(decoy));
            else
                TurnTo(decoy.Object);
        }
    }

    public void End(Decoy decoy)
    {
        if (IsOwn(decoy))
            (IsActive, StandIn) = (false, null);
        else if (fighter is { IsEnemy: true, Brain: { } brain })
        {
            if (brain.Target == decoy.Object)
                brain.Target = _targetBefore == decoy.Object ? null : _targetBefore;
            IsActive = false;
            _lure = _targetBefore = null;
        }
    }

    /// <summary>Whatever else an enemy notices each frame, it comes back to the decoy.</summary>
    public void HoldTarget()
    {
        if (_lure is not null && fighter.Brain is { } brain)
            brain.Target = _lure;
    }

    private bool IsOwn(Decoy decoy) => fighter.IsHero && decoy.Owner == fighter;

    private IEnumerator<Wait> LookRound(Decoy decoy)
    {
        yield return Wait.Seconds(LookRoundSeconds);

        if (fighter.Brain?.Target is not null && decoy.Object.ActiveInScene)
            TurnTo(decoy.Object);
    }

    private void TurnTo(SceneObject decoy)
    {
        if (fighter.Brain is not { } brain)
            return;

        if (brain.Target != decoy)
            _targetBefore = brain.Target;
        brain.Target = _lure = decoy;
        IsActive = true;
    }
}
