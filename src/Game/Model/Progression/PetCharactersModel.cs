using Drovane.Data;
using Drovane.Model.Currencies;
using Drovane.Model.Inventories;
using Drovane.Model.Rewards;
using Newtonsoft.Json;

namespace Drovane.Model.Progression;

/// <summary>The player's pets.</summary>
public sealed class PetCharactersModel()
    : StarredInventoryModel<PetCharacterItemModel>(RewardIds.PetShard, RewardIds.PetShard,
        new ShardConversionConfig("Pets.RingsPerShard", "Pet")),
    IPlayerWalletCurrencyHolder
{
    public const string BlackboardPetsUnlocked = "NumPetsUnlocked";

    /// <summary>Part of the saved format. Pets level up with treats, which are a currency.</summary>
    public InventoryModel<InventoryItemModel> LevelUpCurrencyInventoryModel { get; set; } = new();

    public string? PetCharacterSkin { get; set; }

    /// <summary>The pet of the set of equipment in use.</summary>
    [JsonIgnore]
    public string? SelectedPetCharacterId
    {
        get => Maybe.PlayerModel?.EquipmentModel.GetEquippedPet();
        set => S.PlayerModel.EquipmentModel.SetEquippedPet(value);
    }

    protected override IReadOnlyList<IStarredData> Rows => S.GameData.PetCharacters;

    /// <summary>Sets up a player for a test.</summary>
    public void Init(string? petId, string? petSkinId)
    {
        SelectedPetCharacterId = petId;
        PetCharacterSkin = petSkinId;
    }

    public bool CanUnlockPetCharacter(string petId) => CanUnlock(FindRow(petId));

    public override void UpdateBlackboardStats() => S.PlayerModel.BlackboardModel.SetCounterMax(BlackboardPetsUnlocked, Items.Count);

    /// <summary>None: what pets need are currencies.</summary>
    public int? GetCurrencyAmount(string currencyId) => null;

    /// <summary>Super shards look like the pet's shards.</summary>
    public string? GetCurrencyIcon(string currencyId) =>
        currencyId.StartsWith("PetSuperShard", StringComparison.Ordinal) ? RewardIds.PetShard + currencyId["PetSuperShard".Length..] : null;

    public override bool AddItem(string itemId, int amount, int rarity, bool canOverflowSoftLimit = false,
        string? action = null, string? actionDetail = null, string? actionDetail2 = null)
    {
        if (FindRow(itemId) is null)
            return false;

        S.Analytics.Gain().Item(itemId, amount, "pet", null, rarity, action, actionDetail, actionDetail2).Send();
        AddCharacter(itemId);
        return true;
    }

    public override bool NeedRandomizeEach(string itemId) =>
        itemId is "PetShard" or "PetShardUnlocked" or "PetShardAll" or "PetShardUnlockedAll";

    public override RewardItemModel? GeneratePotentialReward(GachaBoxData boxData) =>
        FindRow(boxData.Item) is null ? null : new RewardItemModel(boxData.Item, -1, 0);

    protected override bool IsRewardOfThisKind(string id) => id.StartsWith(RewardIds.PetShard, StringComparison.Ordinal);

    // The shards of a certain pet begin like those of any.
    protected override string? Draw(string kind) => FindRow(kind)?.Id ?? base.Draw(kind);

    protected override void CreateMissingTree(PetCharacterItemModel item, int skillTreeId) =>
        item.SkillTreeModel ??= new PetSkillTreeModel(skillTreeId);

    protected override string GetMaxStarsText(string id) =>
        S.Localization.GetText("Popup.OpenRewards.PetCharacterMaxStars{Char}", S.Localization.GetText($"Pet.Name.{id}"));
}
