using Drovane.Data;
using Drovane.Model.Currencies;
using Drovane.Model.Inventories;
using Drovane.Model.Rewards;
using Newtonsoft.Json;

namespace Drovane.Model.Progression;

/// <summary>The player's heroes and the materials that level them up.</summary>
public sealed class CharactersModel()
    : StarredInventoryModel<CharacterItemModel>("Shard", RewardIds.CharacterShard,
        new ShardConversionConfig("Characters.RingsPerShard", "")), IPlayerWalletCurrencyHolder
{
    public const string EventCharacterUpgraded = "EventCharacterUpgraded";
    public const string EventCharacterStarUpgraded = "EventCharacterStarUpgraded";
    public const string BlackboardMaxCharacterLevel = "MaxCharacterLevel";
    public const string BlackboardMaxCharacterStars = "MaxCharacterStars";
    public const string BlackboardTotalCharactersStars = "TotalCharactersStars";
    public const string BlackboardAllElementsCharactersUnlocked = "AllElementsCharactersUnlocked";

    public const string Promotion = "CharacterPromotion";
    public const string RainbowMaterial = Material + "Rainbow";

    private const string Material = "ChLvlUpCur";
    private const string All = "All";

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

    protected override void CreateMissingTree(CharacterItemModel item, int skillTreeId) =>
        item.SkillTreeModel ??= new SkillTreeModel(skillTreeId);

    private bool CanUnlockOrStarUpgrade(IStarredData row) => Get(row.Id) is { } hero ? hero.CanUpgradeStars : CanUnlock(row);

    private bool HasEveryElement()
    {
        var owned = Items.Select(character => S.GameData.GetCharacter(character.Id)?.ElementalType).ToHashSet();
        return Enum.GetValues<ElementalTypes>().All(element =>
            element is ElementalTypes.None or ElementalTypes.Rainbow || owned.Contains(element));
    }

    // Heroes as rewards, and the tea and references that they level up with.

    /// <summary>The material of an element.</summary>
    public static string GetLvlUpCurrencyId(string id) => id.StartsWith(Material, StringComparison.Ordinal) ? id : Material + id;

    public int? GetCurrencyAmount(string currencyId) => IsMaterial(currencyId) ? LevelUpCurrencyInventoryModel.GetAmount(currencyId) : null;

    /// <summary>Super shards look like the hero's shards.</summary>
    public string? GetCurrencyIcon(string currencyId) => IsMaterial(currencyId) ? currencyId
        : currencyId.StartsWith("SuperShard", StringComparison.Ordinal) ? currencyId["Super".Length..]
        : null;

    public override bool AddItem(string itemId, int amount, int rarity, bool canOverflowSoftLimit = false,
        string? action = null, string? actionDetail = null, string? actionDetail2 = null)
    {
        var isMaterial = IsMaterial(itemId);
        if (!isMaterial && FindRow(itemId) is null)
            return false;

        S.Analytics.Gain().Item(itemId, amount, isMaterial ? "character_lvl_up_currency" : "character", null, rarity,
            action, actionDetail, actionDetail2).Send();
        if (isMaterial)
            LevelUpCurrencyInventoryModel.AddItem(itemId, amount, canOverflowSoftLimit: false);
        else
            AddCharacter(itemId);
        return true;
    }

    public override bool NeedRandomizeEach(string itemId) => itemId.StartsWith(RewardIds.CharacterShard, StringComparison.Ordinal)
        && itemId is not ("CharacterShardNotRndEach" or "CharacterShardUnlockedNotRndEach");

    public override RewardItemModel? GeneratePotentialReward(GachaBoxData boxData) =>
        IsMaterial(boxData.Item) || FindRow(boxData.Item) is not null ? new RewardItemModel(boxData.Item, -1, 0) : null;

    protected override bool IsRewardOfThisKind(string id) => IsMaterial(id) || id.StartsWith("Shard", StringComparison.Ordinal)
        || id.StartsWith(RewardIds.CharacterShard, StringComparison.Ordinal) || FindRow(id) is not null;

    /// <summary>Also of one element: CharacterShardFire, or CharacterShardAllFire with the heroes of banners.</summary>
    protected override string? Draw(string kind)
    {
        if (base.Draw(kind) is { } drawn)
            return drawn;

        var includeBanners = kind.StartsWith(All, StringComparison.Ordinal);
        var name = includeBanners ? kind[All.Length..] : kind;
        return Enum.TryParse<ElementalTypes>(name, out var element) && element.ToString() == name
            ? DrawFrom(GetPool(includeBanners).Where(row => ((CharacterData)row).ElementalType == element))
            : null;
    }

    protected override string GetMaxStarsText(string id) =>
        S.Localization.GetText("Popup.OpenRewards.CharacterMaxStars{Char}", S.Localization.GetText($"Character.Name.{id}"));

    private static bool IsMaterial(string id) => id == Promotion || id.StartsWith(Material, StringComparison.Ordinal);
}
