using Drovane.Data;
using Drovane.Model.Progression;
using Drovane.Social;
using static Drovane.Model.Run.StatModifier;

namespace Drovane.Model.Run;

/// <summary>
/// What a hero can do: one of the player's own, a borrowed one or an opponent's. It remembers everything as it was at the last rebuild.
/// </summary>
public partial class DrovaneStatsCalculator(bool rebuild = true) : StatsCalculator(rebuild)
{
    private BorrowedCharacter? _borrowedCharacter;
    private bool _hasPerks;

    /// <summary>Leaves out what only the run of the moment has brought.</summary>
    public bool IsBetweenRuns { get; init; }

    /// <summary>The hero of the last rebuild.</summary>
    public CharacterItemModel? OwnerCharacterModel { get; private set; }

    /// <summary>Other gear than the player's hero wears, to try it on.</summary>
    public EquipmentModel? TriedOn { get; init; }

    private EquipmentModel Equipment => TriedOn ?? _borrowedCharacter?.GetEquipmentModel() ?? S.PlayerModel.EquipmentModel;

    /// <summary>The player's hero of the moment.</summary>
    public override void Rebuild() =>
        RebuildForCharacter(S.PlayerModel.CoreGameModel?.CharacterId ?? S.PlayerModel.CurrentCharacter, addLastLevelPromotion: true);

    /// <param name="characterId">One of the player's own heroes, or one to look at.</param>
    /// <param name="addLastLevelPromotion">Off shows the stats before the last level-up.</param>
    public virtual void RebuildForCharacter(string? characterId, bool addLastLevelPromotion) =>
        Rebuild(GetLocalPlayerCharacter(characterId), null, addLastLevelPromotion);

    /// <summary>As the hero would be one level on.</summary>
    public void RebuildForNextLevel(CharacterItemModel hero) => Rebuild(
        new() { Id = hero.Id, Level = hero.Level + 1, Stars = hero.Stars, SkillTreeModel = hero.SkillTreeModel }, null,
            addLastLevelPromotion: true);

    /// <summary>Only the hero and its equipment are borrowed. Everything else that helps it is the player's own.</summary>
    public virtual void RebuildForGuildCharacter(BorrowedCharacter borrowedCharacter) =>
        Rebuild(borrowedCharacter.GetCharacterItemModel(), borrowedCharacter, addLastLevelPromotion: true);

    /// <summary>A hero the player doesn't own is shown as a beginner.</summary>
    public static CharacterItemModel GetLocalPlayerCharacter(string? characterId) =>
        S.PlayerModel.CharactersModel.Get(characterId) ?? new CharacterItemModel { Id = characterId ?? "" };

    /// <summary>What a hero has of himself, before gear and all else.</summary>
    public static (int Damage, int HitPoints) GetOwnStrength(CharacterData row, int stars, int level) =>
        (AtStars(row.BaseDamage, stars) + AtStars(row.DamageGain, stars) * (level - 1) / 10,
            AtStars(row.BaseHitPoints, stars) + AtStars(row.HPGain, stars) * (level - 1));

    /// <summary>Lists that rise with stars count on with their last entry.</summary>
    protected static int AtStars(List<int> values, int stars) => values.Count == 0 ? 0 : values[Math.Clamp(stars, 0, values.Count - 1)];

    private void Rebuild(CharacterItemModel? hero, BorrowedCharacter? borrowedCharacter, bool addLastLevelPromotion)
    {
        Clear();
        _borrowedCharacter = borrowedCharacter;
        OwnerCharacterModel = hero;
        if (hero?.CharacterData is not { } row)
            return;

        AddHero(hero, row, addLastLevelPromotion ? hero.Level : hero.Level - 1);
        AddStats(ComputeAllHeroesCharacterPromotionBonuses(hero.Id));
        AddVulnerability(row);
        AddBoosts();
        AddLiveOpsAndLeague(hero.Id, row);
        AddDifficulty();
        AddStatsProvider(Equipment);
        AddProviders(hero);
        if (S.PlayerModel.LiveEventsModel.PlayedEventData?.GameRules.Contains(CoreGameRule.NoDodge) == true)
            RemoveStatsOfType(ModifierTypes.Dodge);
        AddPositive(ModifierTypes.PetBonusHp, ComputePetBonusHp());
        AddPositive(ModifierTypes.PetBonusDamage, ComputePetBonusDamage());
        StatsLog.Write(this, hero.Id, StatsLog.DescribeHero);
    }

    // The hero itself, with the promotions up to the level.
    private void AddHero(CharacterItemModel hero, CharacterData row, int promotionLevel)
    {
        AddStat(new StatModifier(ModifierTypes.HitPoints, GetOwnStrength(row, hero.Stars, hero.Level).HitPoints));
        AddStat(new StatModifier(ModifierTypes.CriticalChance, row.CriticalChance, OperationTypes.Percent));
        AddStat(new StatModifier(ModifierTypes.CriticalDamage, row.CriticalDamage, OperationTypes.Percent));
        foreach (var promotion in S.GameData.CharacterPromotions)
            if (promotion.Id == hero.Id && promotion.Level < promotionLevel)
                AddStat(ToStat(promotion));
    }

    private void AddProviders(CharacterItemModel hero)
    {
        var player = S.PlayerModel;
        AddStatsProvider(player.SkinsModel);
        var perks = IsBetweenRuns ? null : ServiceLocator.Find<IHeroPerkStats>();
        _hasPerks = perks is not null;
        if (perks is not null)
            AddStatsProvider(perks);
        AddStatsProvider(player.UpgradesModel);
        if (!IsBetweenRuns && player.CoreGameModel is { } run)
            AddStatsProvider(run.AdBoostModel);
        AddStatsProvider(player.KeepsakesModel);
        if (hero.SkillTreeModel is not { } tree)
            return;

        AddStatsProvider(tree);
        AddStats(ComputeAllHeroesSkillTreeBonuses());
    }

    private void AddPositive(ModifierTypes type, int? value)
    {
        if (value is > 0 and var amount)
            AddStat(new StatModifier(type, amount));
    }
}
