using Drovane.Run;
using Drovane.Run.Combat;

namespace Drovane.DebugTools;

/// <summary>Gives the hero of a level test a skill.</summary>
public sealed class LevelEditorPlayerSkillsLoader : Component
{
    [Authored("The skill.")] public string ActiveSkillEffect { get; init; } = "";

    [Authored("How much of its bar a hit charges.")] public int ActiveSkillValue1 { get; init; } = 500;

    [Authored("Seconds that it lasts.")] public int ActiveSkillValue2 { get; init; } = 5;

    [Authored("Without a skill named above: the first one of this tree, with that tree's own numbers.")]
    public int SkillTreeId { get; init; }

    [Authored("It is on as each room begins.")] public bool StartWithActiveSkillActive { get; init; }

    [Authored("The key I sets it off.")] public bool StartSkillWithKeyCodeI { get; init; } = true;

    private (string Effect, int Charge, int Seconds)? Skill =>
        ActiveSkillEffect != "" ? (ActiveSkillEffect, ActiveSkillValue1, ActiveSkillValue2)
        : S.GameData.SkillTrees.Find(row => row.Param == "Latest" && row.Id == SkillTreeId) is { } first ? (first.Effect, first.Value1,
            first.Value2)
        : null;

    public void Equip(DrovaneCharacter hero)
    {
        if (Skill is not var (effect, charge, seconds))
            return;

        hero.Skills.DebugAddActiveSkill(effect, charge, seconds);
        if (StartWithActiveSkillActive)
            hero.Skills.DebugForceStartEffect(effect);
    }

    protected override void OnUpdate(float seconds)
    {
        if (StartSkillWithKeyCodeI && Input.WentDown(Key.I) && Skill is { } skill)
            DrovaneLevelManager.Player?.Skills.DebugForceStartEffect(skill.Effect);
    }
}
