using Drovane.Data;
using Drovane.Model.LiveOps;
using Drovane.Model.Progression;
using static Drovane.Model.Run.StatModifier;

namespace Drovane.Model.Run;

// Bonuses and handicaps of the moment: the event, boosts, live-ops rules, the tower's league, an easier world.
public partial class DrovaneStatsCalculator
{
    private const string StatBoost = "CoreGameStat";

    private void AddVulnerability(CharacterData row)
    {
        if (S.PlayerModel.LiveEventsModel.PlayedEventData is not { } played)
            return;

        if (played.EnemyVulnerability == row.ElementalType.ToString())
            AddStat(new StatModifier(ModifierTypes.ElementalDamageBonus, played.VulnerabiliyEffect, OperationTypes.Percent));
        else if (Equipment.HasEquipped(played.EnemyVulnerability))
            AddStat(new StatModifier(ModifierTypes.ProjectileAttackDamage, played.VulnerabiliyEffect, OperationTypes.Percent));
    }

    private void AddBoosts()
    {
        foreach (var boost in S.PlayerModel.BoostsModel.Items)
        {
            var type = boost.Type != StatBoost ? ModifierTypes.None : boost.Modifier switch
            {
                "Attack" => ModifierTypes.ProjectileAttackDamage,
                "AttackSpeed" => ModifierTypes.AttackSpeed,
                _ => ModifierTypes.None,
            };
            for (var i = 0; i < boost.Amount && type != ModifierTypes.None; i++)
                AddStat(new StatModifier(type, boost.Percent * 100, OperationTypes.Percent));
        }
    }

    private void AddLiveOpsAndLeague(string characterId, CharacterData row)
    {
        var player = S.PlayerModel;
        var weapon = Equipment.GetEquippedItem(EquipmentType.Weapon);
        var place = $"{player.PlayedWorld}";
        foreach (var rule in S.GameData.LiveOps)
            if (LiveOpsHelpers.CanApplyLiveOpsDataWhere(rule, place))
                Add(rule.Type, rule.Id, rule.Info, rule.Effect, rule.Param, rule.Value);

        if (!player.IsTowerModePlayed || S.LeagueService?.GetLeague("EoC")?.CurrentCycleData is not { } cycle)
            return;

        Add(cycle.ModifierType, cycle.ModifierId, cycle.ModifierInfo, cycle.ModifierEffect, cycle.ModifierParam, cycle.ModifierValue);
        Add(cycle.ModifierType2, cycle.ModifierId2, cycle.ModifierInfo2, cycle.ModifierEffect2, cycle.ModifierParam2, cycle.ModifierValue2);
        Add(cycle.ModifierType3, cycle.ModifierId3, cycle.ModifierInfo3, cycle.ModifierEffect3, cycle.ModifierParam3, cycle.ModifierValue3);

        void Add(string type, string id, string info, string effect, string param, int value)
        {
            if (CanApplyModifier(characterId, row, weapon, type, id, info))
                AddStats(StatsCalculatorHelper.GetStat(effect, param, value, 0));
        }
    }

    // A rule may ask for a certain hero, skin, piece of equipment or pet.
    private bool CanApplyModifier(string characterId, CharacterData row, EquipmentItemModel? weapon, string type, string id,
        string info)
    {
        var player = S.PlayerModel;
        return type switch
        {
            "Skin" => Wears(characterId) || (weapon is not null && Wears(weapon.Id)),
            "Character" => id == characterId || id == row.ElementalType.ToString(),
            "Equipment" => (TriedOn ?? player.EquipmentModel).HasEquipped(id),
            "PetStatToPlayer" => id == player.PetCharactersModel.SelectedPetCharacterId,
            _ => false,
        };

        bool Wears(string wearerId) => (info == "" || info == wearerId) && player.SkinsModel.SkinWorn(wearerId, id);
    }

    private void AddDifficulty()
    {
        if (S.PlayerModel.CoreGameModel is { AlternateDifficultyLevel: >= 1 and var level })
            AddStat(new StatModifier(ModifierTypes.Dodge,
                CoreGameModel.AtLevel(S.GameData.GetConfigArray<int>("Core.AlternateDifficulties.DodgeModifier", "350;700"), level),
                    OperationTypes.Percent));
    }
}
