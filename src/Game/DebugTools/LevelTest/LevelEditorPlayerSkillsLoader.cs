using Drovane.Model.Progression;
using Drovane.Run;
using Drovane.Run.Combat;

namespace Drovane.DebugTools;

/// <summary>Gives the hero of a level test a skill.</summary>
public sealed class LevelEditorPlayerSkillsLoader : Component
{
    [Authored("The skill.")] public string ActiveSkillEffect { get; init; } = "";

    [Authored("How much of its bar a hit charges.")] public int ActiveSkillValue1 { get; init; } = 500;

    [Authored("Seconds that it lasts.")] public int ActiveSkillValue2 { get; init; } = 5;

    [Authored("Without a skill named above: the tree in which he has learned.")] public int SkillTreeId { get; init; }

    [Authored("What he has learned there: from each level the first skill, 0, or the second, 1.")]
    public List<int> Skills { get; init; } = [0, 0, 0];

    [Authored("It is on as each room begins.")] public bool StartWithActiveSkillActive { get; init; }

    [Authored("The key I sets it off.")] public bool StartSkillWithKeyCodeI { get; init; } = true;

    private string? Skill => ActiveSkillEffect != "" ? ActiveSkillEffect
        : DebugPage.CurrentRun.CharacterModel?.SkillTreeModel?.GetSkillTaggedLatest()?.Effect;

    /// <summary>Before the run begins, which counts what he has learned.</summary>
    public void Learn(string? heroId)
    {
        var player = S.PlayerModel;
        if (ActiveSkillEffect != "" || SkillTreeId == 0 || player.CharactersModel.Get(heroId ?? player.CurrentCharacter) is not { } hero)
            return;

        hero.SkillTreeModel = new SkillTreeModel(SkillTreeId);
        for (var level = 0; level < Skills.Count; level++)
            hero.SkillTreeModel.Learn(level, Skills[level]);
    }

    public void Equip(DrovaneCharacter hero)
    {
        if (ActiveSkillEffect != "")
            hero.Skills.DebugAddActiveSkill(ActiveSkillEffect, ActiveSkillValue1, ActiveSkillValue2);
        if (StartWithActiveSkillActive)
            ForceStart(hero);
    }

    protected override void OnUpdate(float seconds)
    {
        if (StartSkillWithKeyCodeI && Input.WentDown(Key.I) && DrovaneLevelManager.Player is { } hero)
            ForceStart(hero);
    }

    private void ForceStart(DrovaneCharacter hero)
    {
        if (Skill is { } skill)
            hero.Skills.DebugForceStartEffect(skill);
    }
}
