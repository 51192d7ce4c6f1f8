using Drovane.Run.Abilities;

namespace Drovane.Run.Effects;

/// <summary>Claws: always, and wilder while its fighter's skill runs.</summary>
public sealed class Rend : SkillAura
{
    private const string Claw = "VFX_RendClawSwipe";

    private Mode _calm;
    private Mode _wild;

    public readonly record struct Mode(int Damage, float Interval, float Radius);

    public void Init(Mode calm, Mode wild)
    {
        _calm = calm;
        _wild = wild;
        NextIn = calm.Interval;
        RunPools.Prepare(Claw, 5);
    }

    protected override void Activate(bool isFresh)
    {
        NextIn = MathF.Min(NextIn, _wild.Interval);
        if (isFresh)
            Audio.PlayAt("PlayerHowl", Position);
        Get<WerewolfCharacterSwitchModel>()?.SwitchToBerserk();
    }

    protected override void Deactivate()
    {
        NextIn = _calm.Interval - NextIn;
        Get<WerewolfCharacterSwitchModel>()?.SwitchToNormal();
    }

    protected override void Tick()
    {
        var mode = IsSkillActive ? _wild : _calm;
        NextIn = mode.Interval;
        if (DrovaneLevelManager.Instance is not { IsLevelCompleted: false } || PickFoe(mode.Radius) is not { } foe)
            return;

        RunPools.Spawn(Claw, foe.Position);
        Audio.PlayAt("PlayerClawSwipe", Position);
        foe.SufferFrom(Owner, mode.Damage);
    }
}
