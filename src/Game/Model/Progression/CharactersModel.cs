using Drovane.Data;
using Drovane.Model.Inventories;
using Drovane.Model.Rewards;
using Newtonsoft.Json;

namespace Drovane.Model.Progression;

/// <summary>The player's heroes and the materials that level them up.</summary>
public sealed partial class CharactersModel()
    : StarredInventoryModel<CharacterItemModel>("Shard", RewardIds.CharacterShard, new ShardConversionConfig("Characters.RingsPerShard", ""))
{
    public const string EventCharacterUpgraded = "EventCharacterUpgraded";
    public const string EventCharacterStarUpgraded = "EventCharacterStarUpgraded";
    public const string BlackboardMaxCharacterLevel = "MaxCharacterLevel";
    public const string BlackboardMaxCharacterStars = "MaxCharacterStars";
    public const string BlackboardTotalCharactersStars = "TotalCharactersStars";
    public const string BlackboardAllElementsCharactersUnlocked = "AllElementsCharactersUnlocked";

    /// <summary>A hero has a new level or star: one of the events above, and the hero's id.</summary>
    public event Action<string, string>? OnCharacterChanged;

    public InventoryModel<InventoryItemModel> LevelUpCurrencyInventoryModel { get; set; } = new();

    /// <summary>Null when the chosen hero isn't the player's.</summary>
    [JsonIgnore] public CharacterItemModel? CurrentCharacter => Get(S.PlayerModel.CurrentCharacter);

    protected override IReadOnlyList<IStarredData> Rows => S.GameData.Characters;

    public bool CanUnlockCharacter(string characterId) => CanUnlock(FindRow(characterId));

    public bool CanUnlockAnyCharacter() => Rows.Any(CanUnlock);

    public bool CanUnlockOrStarUpgradeAnyCharacter() => Rows.Any(CanUnlockOrStarUpgrade);

    public int GetNumberCharacterUnlockableAndStarUpgradable() => Rows.Count(CanUnlockOrStarUpgrade);

    public void ResetAllTowerWounded() => Items.ForEach(hero => hero.ResetTowerWounded());

    public override void UpdateBlackboardStats()
    {
        var blackboard = S.PlayerModel.BlackboardModel;
        foreach (var character in Items)
        {
            blackboard.SetCounterMax(BlackboardMaxCharacterLevel, character.Level);
            blackboard.SetCounterMax(BlackboardMaxCharacterStars, character.Stars);
        }

        blackboard.SetCounterMax(BlackboardTotalCharactersStars, Items.Sum(character => character.Stars));
        blackboard.SetCounterMax(BlackboardAllElementsCharactersUnlocked, HasEveryElement() ? 1 : 0);
    }

    internal void RaiseChanged(string change, string characterId) => OnCharacterChanged?.Invoke(change, characterId);

    protected override void CreateMissingTree(CharacterItemModel item, int skillTreeId) => item.SkillTreeModel ??= new SkillTreeModel(skillTreeId);

    private bool CanUnlockOrStarUpgrade(IStarredData row) => Get(row.Id) is { } hero ? hero.CanUpgradeStars : CanUnlock(row);

    private bool HasEveryElement()
    {
        var owned = Items.Select(character => S.GameData.GetCharacter(character.Id)?.ElementalType).ToHashSet();
        return Enum.GetValues<ElementalTypes>().All(element =>
            element is ElementalTypes.None or ElementalTypes.Rainbow || owned.Contains(element));
    }
}
