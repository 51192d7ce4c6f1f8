namespace Drovane.Model.Rewards;

/// <summary>What one opening of a box can give: chances by rarity and kind, least and greatest amounts.</summary>
public sealed class RewardGachaInfo(string? gachaBoxId)
{
    private const string EquipmentBanner = "BannerEquipment";

    public sealed class MinMax
    {
        public int Min { get; set; }

        public int Max { get; set; }
    }

    /// <summary>Counts single heroes, pets and pieces of equipment as one kind each.</summary>
    [AlwaysWrite] public bool UseMergeTypes { get; set; } = true;

    /// <summary>0 to 1.</summary>
    public Dictionary<int, float> ChancesByRarity { get; set; } = [];

    public Dictionary<string, float> ChancesByType { get; set; } = [];

    public Dictionary<string, MinMax> MinMaxAmountByType { get; set; } = [];

    /// <summary>What the rows of the box gave since the last fold into the totals.</summary>
    public Dictionary<string, MinMax> TempMinMaxAountByType { get; set; } = [];

    public string? GachaBoxId { get; set; } = gachaBoxId;

    public void SetChanceForRarity(int rarity, float chance) => ChancesByRarity.Add(rarity, chance);

    public void AddChanceForRarity(int rarity, float chanceToDrop) =>
        ChancesByRarity[rarity] = Math.Min(GetChanceForRarity(rarity) + chanceToDrop, 1);

    public void AddChanceForType(string type, float chanceToDrop)
    {
        var kind = KindOf(type);
        ChancesByType[kind] = Math.Min(GetChanceForType(kind) + chanceToDrop, 1);
    }

    public string GetMergedType(string type) =>
        GachaBoxId?.Contains(EquipmentBanner) == true && RewardIds.IsEquipment(type) ? RewardIds.Equipment
        : RewardIds.IsCharacterShard(type) ? RewardIds.CharacterShard
        : RewardIds.IsPetShard(type) ? RewardIds.PetShard
        : type;

    public float GetChanceForRarity(int rarity) => ChancesByRarity.GetValueOrDefault(rarity);

    /// <summary>The type must be the kind that was counted.</summary>
    public float GetChanceForType(string type) => ChancesByType.GetValueOrDefault(type);

    public void Reset()
    {
        ChancesByRarity.Clear();
        ChancesByType.Clear();
        MinMaxAmountByType.Clear();
        TempMinMaxAountByType.Clear();
    }

    public void AddTempMinMax(string type, int min, int max)
    {
        var kind = KindOf(type);
        if (!TempMinMaxAountByType.TryGetValue(kind, out var range))
            TempMinMaxAountByType[kind] = range = new MinMax { Min = int.MaxValue };
        range.Min = Math.Min(range.Min, min);
        range.Max = Math.Max(range.Max, max);
    }

    /// <summary>Adds a row's amounts to the totals. A row that may not drop adds nothing to the least amount.</summary>
    public void AddMinMaxTempData(bool guaranteedToGetBox)
    {
        foreach (var (kind, range) in TempMinMaxAountByType)
        {
            if (!MinMaxAmountByType.TryGetValue(kind, out var total))
                MinMaxAmountByType[kind] = total = new MinMax();
            if (guaranteedToGetBox)
                total.Min += range.Min;
            total.Max += range.Max;
        }

        TempMinMaxAountByType.Clear();
    }

    /// <summary>Widens the totals instead: for rows of which only one drops.</summary>
    public void AddMinMaxTempDataForSameIdItemCombination(bool guaranteedToGetBox)
    {
        foreach (var (kind, range) in TempMinMaxAountByType)
        {
            if (!MinMaxAmountByType.TryGetValue(kind, out var total))
                MinMaxAmountByType[kind] = total = new MinMax { Min = range.Min, Max = range.Max };
            if (guaranteedToGetBox)
                total.Min = Math.Min(total.Min, range.Min);
            total.Max = Math.Max(total.Max, range.Max);
        }

        TempMinMaxAountByType.Clear();
    }

    public static bool IsMainItem(string id) =>
        RewardIds.IsRandomCharacterShard(id) || RewardIds.IsCharacterShard(id)
        || RewardIds.IsRandomPetShard(id) || RewardIds.IsPetShard(id)
        || NeedToAddToRarityTable(id) || RewardIds.IsKeepsakeFragment(id);

    public static bool NeedToAddToRarityTable(string id) => RewardIds.IsRandomEquipment(id) || RewardIds.IsEquipment(id);

    /// <summary>Everything that a random reward can turn out to be.</summary>
    public static RewardListModel GenerateRewardList(RewardItemModel reward)
    {
        var gameData = S.GameData;
        var player = S.PlayerModel;
        IEnumerable<string> ids = reward.Id switch
        {
            var id when RewardIds.IsRandomCharacterShard(id) => gameData.Characters
                .Where(row => !row.DoNotDropFromCharacterShard && (!row.DropOnlyIfYouOwn || player.CharactersModel.HasUnlocked(row.Id)))
                .Select(row => "Shard" + row.Id),
            var id when RewardIds.IsRandomPetShard(id) => gameData.PetCharacters
                .Where(row => !row.DoNotDropFromCharacterShard && (!row.DropOnlyIfYouOwn || player.PetCharactersModel.HasUnlocked(row.Id)))
                .Select(row => RewardIds.PetShard + row.Id),
            var id when RewardIds.IsRandomEquipment(id) => gameData.Equipments
                .Where(row => !row.DropOnlyIfYouOwn || player.EquipmentModel.HasEquimpent(row.Id))
                .Select(row => row.Id),
            var id => [id],
        };

        var list = new RewardListModel();
        foreach (var id in ids)
            list.AddReward(new RewardItemModel(id, reward.Rarity, reward.Amount), combineSameRewards: true);
        return list;
    }

    private string KindOf(string type) => UseMergeTypes ? GetMergedType(type) : type;
}
