using Drovane.Data;
using Drovane.Model.Progression;
using Drovane.Run.Perks;
using Drovane.Social;
using static Drovane.Model.Run.StatModifier;

namespace Drovane.Model.Run;

/// <summary>What a hero can do: one of the player's own, a borrowed one or an opponent's.</summary>
public partial class DrovaneStatsCalculator(bool rebuild = true) : StatsCalculator(rebuild)
{
    private static readonly TargetTypes[] PerkTypeBuffCategories = [TargetTypes.Health, TargetTypes.Utility];

    private BorrowedCharacter? _borrowedCharacter;

    /// <summary>The hero of the last rebuild.</summary>
    public CharacterItemModel? OwnerCharacterModel { get; private set; }

    private static GameData GameData => S.GameDataLoader.GameData;

    private EquipmentModel Equipment => _borrowedCharacter?.GetEquipmentModel() ?? S.PlayerModel.EquipmentModel;

    /// <summary>The player's hero of the moment.</summary>
    public override void Rebuild() =>
        RebuildForCharacter(S.PlayerModel.CoreGameModel?.CharacterId ?? S.PlayerModel.CurrentCharacter, addLastLevelPromotion: true);

    /// <param name="characterId">One of the player's own heroes, or one to look at.</param>
    /// <param name="addLastLevelPromotion">Off shows the stats before the last level-up.</param>
    public virtual void RebuildForCharacter(string? characterId, bool addLastLevelPromotion) =>
        Rebuild(GetLocalPlayerCharacter(characterId), null);

    public virtual void RebuildForGuildCharacter(BorrowedCharacter borrowedCharacter) =>
        Rebuild(borrowedCharacter.GetCharacterItemModel(), borrowedCharacter);

    /// <param name="snapshot">The opponent's hero.</param>
    /// <param name="botPerksManager">The opponent's perks, once it has some.</param>
    public virtual void RebuildForEnemyPlayer(BorrowedCharacter? snapshot, IStatsProvider? botPerksManager)
    {
        Rebuild(snapshot?.GetCharacterItemModel(), snapshot);
        if (botPerksManager is not null)
            AddStatsProvider(botPerksManager);
    }

    /// <summary>Damage of one attack before perks and target.</summary>
    public virtual int GetBaseDamage(bool includeWeapon)
    {
        if (OwnerCharacterModel is not { } hero || GameData.GetCharacter(hero.Id) is not { } row)
            return 0;

        var damage = AtStars(row.BaseDamage, hero.Stars) + AtStars(row.DamageGain, hero.Stars) * (hero.Level - 1) / 10
            + GetStatAbsolute(ModifierTypes.BaseAttackDamage) + GetStatAbsolute(ModifierTypes.PetBonusDamage)
            + (includeWeapon ? GetWeaponDamage() : 0);
        return damage.ApplyPercentage(10000 + GetStatPercentage(ModifierTypes.BaseAttackDamage));
    }

    /// <summary>Hit points without those of perks.</summary>
    public int GetBaseHitPoints() => GetStat(ModifierTypes.HitPoints) + GetStat(ModifierTypes.ArmorHitPoints)
        + GetStat(ModifierTypes.PetBonusHp) + GetStat(ModifierTypes.AdBoostHitPoints);

    public int GetBaseHitPointsNoArmor() => GetStat(ModifierTypes.HitPoints);

    public int GetHitPoints() => GetBaseHitPoints().ApplyPercentage(10000 + GetStatPercentage(ModifierTypes.HitPointPerks));

    /// <summary>Damage of one shot against a target of those kinds.</summary>
    public virtual int GetProjectileDamage(int baseDamage, TargetTypes target, int additionalPerkPercentage) =>
        GetProjectileDamageWithoutWeaponTypeEffect(
            baseDamage.ApplyPercentage(10000 + GetStatPercentage(ModifierTypes.WeaponProjectileType)), target, additionalPerkPercentage);

    public virtual int GetProjectileDamageWithoutWeaponTypeEffect(int baseDamage, TargetTypes target, int additionalPerkPercentage)
    {
        var scaled = baseDamage.ApplyPercentage(10000 + additionalPerkPercentage
            + GetStatPercentage(ModifierTypes.ProjectileAttackDamage, target) + GetStatPercentage(ModifierTypes.ElementalDamageBonus, target));
        var gear = GetStatAbsolute(ModifierTypes.GearProjectileAttackDamage, 0, target)
            .ApplyPercentage(10000 + GetStatPercentage(ModifierTypes.GearProjectileAttackDamage, target));
        return GetStatAbsolute(ModifierTypes.ProjectileAttackDamage, 0, target) + gear + scaled;
    }

    /// <summary>Some heroes hit harder for every perk of a kind. Gone with the next rebuild.</summary>
    public void ApplyPerkTypeBuffs(List<string>? ownerPerks)
    {
        foreach (var category in PerkTypeBuffCategories)
        {
            var bonus = GetStatPercentage(ModifierTypes.AttackDamageForPerkType, category, mustMatchTarget: true);
            if (bonus == 0)
                continue;

            bonus *= ownerPerks?.Count(id => GameData.GetPerk(id)?.Category is { } kind
                && (kind == category.ToString() || category == TargetTypes.Utility && kind == "Farming")) ?? 0;
            if (bonus > 0)
                AddStat(new StatModifier(ModifierTypes.ProjectileAttackDamage, bonus, OperationTypes.Percent));
        }
    }

    /// <summary>A hero the player doesn't own is shown as a beginner.</summary>
    public static CharacterItemModel GetLocalPlayerCharacter(string? characterId) =>
        S.PlayerModel.CharactersModel.Get(characterId) ?? new CharacterItemModel { Id = characterId ?? "" };

    /// <summary>Lists that rise with stars count on with their last entry.</summary>
    protected static int AtStars(List<int> values, int stars) => values.Count == 0 ? 0 : values[Math.Clamp(stars, 0, values.Count - 1)];

    private void Rebuild(CharacterItemModel? hero, BorrowedCharacter? borrowedCharacter)
    {
        Clear();
        _borrowedCharacter = borrowedCharacter;
        OwnerCharacterModel = hero;
        if (hero is null || GameData.GetCharacter(hero.Id) is not { } row)
            return;

        AddStat(new StatModifier(ModifierTypes.HitPoints, AtStars(row.BaseHitPoints, hero.Stars) + AtStars(row.HPGain, hero.Stars) * (hero.Level - 1)));
        AddStat(new StatModifier(ModifierTypes.CriticalChance, row.CriticalChance, OperationTypes.Percent));
        AddStat(new StatModifier(ModifierTypes.CriticalDamage, row.CriticalDamage, OperationTypes.Percent));
        AddStatsProvider(Equipment);
        var player = S.PlayerModel;
        object?[] sources =
        [
            player.SkinsModel, ServiceLocator.Get<PerksManager>(), player.UpgradesModel, player.CoreGameModel?.AdBoostModel,
            player.KeepsakesModel, hero.SkillTreeModel,
        ];
        foreach (var source in sources.OfType<IStatsProvider>())
            AddStatsProvider(source);
    }

    private int GetWeaponDamage()
    {
        var weapon = Equipment.GetEquippedItem(EquipmentType.Weapon);
        return weapon is null ? 0 : GameData.GetStatValue(GameData.GetEquipment(weapon.Id), weapon.Rarity, weapon.Level)
            .ApplyPercentage(10000 + GetStatPercentage(ModifierTypes.WeaponBaseDamage));
    }
}
