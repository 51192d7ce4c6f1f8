using System.Globalization;
using Drovane.Data;
using Drovane.Model.Features;
using Drovane.Model.LiveOps;
using Drovane.Model.Rewards;
using Newtonsoft.Json;

namespace Drovane.Model.Run;

// How the run changes what boxes give, and the rewards that only a run can make.
public sealed partial class CoreGameModel : IGachaRewardGenerator
{
    internal const string HealthKit = "HealthKit";
    internal const string AdBoostReward = "AdBoostReward";

    /// <summary>Count for every box that the run opens.</summary>
    [JsonIgnore] public List<GachaRule> GachaRules { get; private set; } = [];

    [JsonIgnore] public bool GachaEnabled { get; set; } = true;

    /// <summary>Takes up what changes the odds now.</summary>
    public void UpdateGachaRules()
    {
        GachaRules.Clear();
        var (bonus, percent) = BonusRewardHelpers.GetBonusRewardLastWorld();
        if (BonusRewardHelpers.GetGachaRule(bonus, percent) is { } lastWorld)
            GachaRules.Add(lastWorld);

        AddLiveOpsRules();
        foreach (var boost in S.PlayerModel.BoostsModel.Items)
            AddRule(boost.Modifier switch
            {
                "EquipmentDropRate" => "Equipment",
                "PetShardDropRate" => "PetShard",
                "MaterialDropRate" => "Material",
                _ => null,
            }, boost.Percent * boost.Amount);
        AddSkillRules();
        AddPerkRules();
        AddEventRules();
        AddTowerRules();
        if (AlternateDifficultyLevel > 0)
            AddRule("EnemyHeal", AtLevel(S.GameData.GetConfigArray<int>("Core.AlternateDifficulties.HealthKitDropModifier", "100;200"),
                AlternateDifficultyLevel));

        AddRule("Equipment", S.PlayerModel.KeepsakesModel.GetEquipmentDropChance() / 100);
        AddRule("EnemyHeal", S.PlayerModel.KeepsakesModel.GetHealthKitDropChance() / 100);
    }

    /// <summary>Rules written as Equipment:50,EnemyHeal:25. What can't be read is logged, and the rest of the text dropped.</summary>
    public void AddGachaRules(string? rulesString)
    {
        if (string.IsNullOrEmpty(rulesString))
            return;

        foreach (var rule in rulesString.Split(','))
        {
            if (rule.Split(':') is not [var tag, var chance, ..]
                || !int.TryParse(chance, NumberStyles.Integer, CultureInfo.InvariantCulture, out var percent))
            {
                S.Log.Error($"Add gacharule error: {rulesString} '{rule}' is no rule");
                return;
            }

            GachaRules.Add(new GachaRule(tag, percent, 0));
        }
    }

    public RewardItemModel? GenerateReward(GachaBoxData boxData, bool randomizeEach, GenerationType generationType) => boxData.Item switch
    {
        HealthKit => new RewardItemModel(HealthKit, -1, DrawAmount(boxData.MinAmount, boxData.MaxAmount)),
        AdBoostReward => new RewardItemModel(AdBoostReward, -1, 1),
        _ => null,
    };

    public RewardItemModel? GeneratePotentialReward(GachaBoxData boxData) => null;

    public bool NeedRandomizeEach(string itemId) => false;

    /// <summary>Both ends count.</summary>
    internal int DrawAmount(int min, int max) => max <= min ? min : Random.Next(min, max + 1);

    /// <summary>Lists that rise with a difficulty begin at its first level, and their last entry counts for all above.</summary>
    internal static int AtLevel(int[] values, int level) => values.Length == 0 ? 0 : values[Math.Clamp(level - 1, 0, values.Length - 1)];

    private void AddRule(string? tag, int chanceIncrease)
    {
        if (tag is not null && chanceIncrease != 0)
            GachaRules.Add(new GachaRule(tag, chanceIncrease, 0));
    }

    private void AddLiveOpsRules()
    {
        if (!FeatureSwitch.IsUnlocked("LiveEvents"))
            return;

        foreach (var row in S.GameData.LiveOps)
            if (row.Id == "EventBonus" && LiveOpsHelpers.IsUnderWay(row))
                AddRule(row.Effect switch
                {
                    "ShardDropRate" => "Shard",
                    "HeroMedalsDropRate" => "HeroMedal",
                    "EquipmentDropRate" => "Equipment",
                    "CrystalsDropRate" => "ChLvlUp",
                    "MaterialDropRate" => "Material",
                    "RingDropRate" => "Ring",
                    "PetShardDropRate" => "PetShard",
                    _ => null,
                }, row.Value);
    }

    private void AddSkillRules()
    {
        foreach (var skill in CharacterModel?.SkillTreeModel?.GetLearnedSkills() ?? [])
        {
            AddRule(skill.Effect switch
            {
                "EquipmentDrop" => "Equipment",
                "MaterialDropRate" => "Material",
                "EnemyHealDrop" => "EnemyHeal",
                _ => null,
            }, skill.Value1);
            if (skill.Effect == "Fortune" && S.GameData.GetPerk("Fortune") is { EffectsStats: [_, var equipment, var heal, ..] })
            {
                AddRule("Equipment", equipment / 100);
                AddRule("EnemyHeal", heal / 100);
            }
        }
    }

    private void AddPerkRules()
    {
        if (Perks.Contains("Crafter") && S.GameData.GetPerk("Crafter") is not null)
        {
            AddRule("Material", 100);
            AddRule("ChLvlUp", 100);
        }

        if (Perks.Contains("Haggler"))
            AddRule("Merchant", 100_000);
    }

    private void AddEventRules()
    {
        if (PlayedEvent is not { } row)
            return;

        var difficulty = S.PlayerModel.LiveEventsModel.Events.Get(row.Id)?.Difficulty ?? 0;
        AddGachaRules(row.GachaRulesDifficulties.ElementAtOrDefault(difficulty));
        AddGachaRules(PlayerModel.HasReachedWorldX() ? row.GachaRulesAfterWorldX : row.GachaRulesBeforeWorldX);
    }

    private void AddTowerRules()
    {
        if (!S.PlayerModel.IsElementalTower)
            return;

        var world = S.PlayerModel.PlayedWorld;
        var towers = S.PlayerModel.ElementalTowersModel;
        AddGachaRules(towers.GetGachaRulesStringList());
        if (ElementalTowersModel.IsSeasonalCastle(world))
            GachaRules.Add(new GachaRule("KeyBlack", towers.GetDarkCastleKeyChanceIncreasePercent(world), 0)
            {
                Reward = nameof(CurrencyType.EKeyBlack),
                NotAvailable = !towers.CanDropDarkCastleKeyFromCastle(world),
            });
    }
}
