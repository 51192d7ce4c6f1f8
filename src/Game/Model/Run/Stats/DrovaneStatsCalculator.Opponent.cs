using Drovane.Social;
using static Drovane.Model.Run.StatModifier;

namespace Drovane.Model.Run;

public partial class DrovaneStatsCalculator
{
    /// <summary>An opponent brings everything that makes it strong. Nothing of this player counts for it.</summary>
    /// <param name="snapshot">The opponent's hero.</param>
    /// <param name="botPerksManager">The opponent's perks, once it has some.</param>
    public virtual void RebuildForEnemyPlayer(BorrowedCharacter? snapshot, IStatsProvider? botPerksManager)
    {
        Clear();
        _borrowedCharacter = snapshot;
        _hasPerks = botPerksManager is not null;
        OwnerCharacterModel = snapshot?.GetCharacterItemModel();
        if (snapshot is null || OwnerCharacterModel is not { CharacterData: { } row } hero)
            return;

        AddHero(hero, row, hero.Level);
        if (snapshot.GetEquipmentModel() is { } equipment)
            AddStats(equipment.GetStatModifiers(snapshot.ArsenalBonus.HasValue, snapshot.ArsenalBonus));
        foreach (var source in new[] { hero.SkillTreeModel, botPerksManager, snapshot.GetUpgradesModel(), snapshot.GetKeepsakesModel() })
            if (source is not null)
                AddStatsProvider(source);

        AddPositive(ModifierTypes.BaseAttackDamage, snapshot.WardrobeAttackBonus);
        AddPositive(ModifierTypes.HitPoints, snapshot.WardrobeHpBonus);
        AddPositive(ModifierTypes.PetBonusHp, snapshot.PetBonusHp);
        AddPositive(ModifierTypes.PetBonusDamage, snapshot.PetBonusDamage);
        AddStats(snapshot.HeroPromotionBonuses?.Select(bonus => bonus.ToStatModifier()));
        AddStats(snapshot.SkillTreeBonuses?.Select(bonus => bonus.ToStatModifier()));
        StatsLog.Write(this, hero.Id, StatsLog.DescribeHero);
    }
}
