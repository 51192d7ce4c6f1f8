using Drovane.Data;
using Drovane.Model.Run;
using Drovane.Run.Combat;
using Drovane.Run.Effects;

namespace Drovane.Run.Skills;

/// <summary>One skill of one hero: starts it, counts its time, ends it. The shield counts its own time.</summary>
internal sealed class ActiveSkill(DrovaneCharacter hero, SkillTreeData row, RoomToRoomState state, SkillCharge charge,
    float boostMultiplier)
{
    private const int BeatMilliseconds = 1000;
    private const int LastBeatsMilliseconds = 900;
    private const int LastBeatsFrom = 2000;

    private Decoy? _decoy;

    public string Id => row.Effect;

    public SkillCharge Charge => charge;

    public int MillisecondsLeft => IsShield
        ? hero.Shields is { IsSkillShieldActive: true } shields ? (int)(shields.SkillShieldRemainingLifetime * 1000f) : 0
        : state.SkillDurations.GetValueOrDefault(Id);

    public bool IsRunning => MillisecondsLeft > 0;

    /// <summary>Fills while it charges and empties while it runs.</summary>
    public float BarShare => IsRunning ? Math.Clamp(MillisecondsLeft / (row.Value2 * 1000f), 0f, 1f) : charge.Share;

    private bool IsShield => Id == SkillIds.Shield;

    private int Seconds => (int)(boostMultiplier * row.Value2);

    /// <summary>What ran when the hero left the room before goes on.</summary>
    public void Resume()
    {
        charge.Begin();
        if (IsShield && hero.Shields is { SkillShieldRemainingLifetime: > 0f } shields)
            shields.ResumeSkillShield();
        else if (Id == SkillIds.Decoy && IsRunning)
            StandDecoy();
    }

    /// <summary>False when it takes no charge just now.</summary>
    public bool TryCharge(long damage)
    {
        if (Seconds < 1 || IsRunning)
            return false;

        if (charge.Add(damage))
        {
            charge.Empty(Seconds);
            StartEffect();
        }
        return true;
    }

    public void StartEffect()
    {
        RunPools.Spawn("SkillStartVFX", hero.Position)?.Palette = hero.ElementPalette;
        if (IsShield)
        {
            hero.Shields?.StartSkillShield(boostMultiplier * row.Value2);
            return;
        }

        state.SkillDurations[Id] = (int)(boostMultiplier * (row.Value2 * 1000));
        if (Id == SkillIds.Heartsteal && state.SkillNextHeartStealBeatTime < 1)
            (state.SkillNextHeartStealBeatTime, state.SkillHeartStealBeatCount) = (BeatMilliseconds, 0);
        else if (Id == SkillIds.Decoy)
            StandDecoy();
    }

    public void Pass(int milliseconds)
    {
        charge.CoolDown(milliseconds);
        if (IsShield)
        {
            // Enemies may come into a room that was empty.
            if (hero.Shields is { IsSkillShieldActive: true, IsSkillShieldPaused: true } shields)
                shields.ResumeSkillShield();
            return;
        }

        state.SkillDurations[Id] = Math.Max(0, MillisecondsLeft - milliseconds);
        if (Id == SkillIds.Heartsteal)
            Beat(milliseconds);
        else if (Id == SkillIds.Decoy && IsRunning && _decoy is not { Object.Active: true })
            StandDecoy();
    }

    /// <summary>A running skill lasts longer, up to a cap.</summary>
    public void Lengthen(int milliseconds, int cap)
    {
        if (!IsRunning)
            return;

        var left = Math.Min(MillisecondsLeft + milliseconds, cap);
        if (IsShield)
            hero.Shields!.SkillShieldRemainingLifetime = left / 1000f;
        else
            state.SkillDurations[Id] = left;
        if (_decoy is { Object.Active: true })
            StandDecoy();
    }

    public void Stop()
    {
        if (!IsRunning)
            return;

        state.SkillDurations[Id] = state.SkillCooldowns[Id] = 0;
        if (IsShield)
            hero.Shields?.StopSkillShield();
        _decoy?.Disable();
    }

    private void Beat(int milliseconds)
    {
        state.SkillNextHeartStealBeatTime = Math.Max(0, state.SkillNextHeartStealBeatTime - milliseconds);
        if (!IsRunning || state.SkillNextHeartStealBeatTime > 0)
            return;

        state.SkillNextHeartStealBeatTime = MillisecondsLeft <= LastBeatsFrom ? LastBeatsMilliseconds : BeatMilliseconds;
        state.SkillHeartStealBeatCount++;
        hero.OnHeartSteal();
    }

    private void StandDecoy()
    {
        if (DrovaneLevelManager.Instance is not { IsAllEnemiesKilled: false } || Assets.Template("Decoy") is not { } template)
            return;

        _decoy ??= EnemySpawnHelpers.InstantiateDisabledEnemy(template, hero.Object.Parent).Require<Decoy>();
        _decoy.StartAsSkill(hero.Position, MillisecondsLeft / 1000f, hero);
    }
}
