using Drovane.Data;
using Drovane.Model.Currencies;
using Drovane.Model.LiveOps;
using Drovane.Model.Rewards;
using Newtonsoft.Json;

namespace Drovane.Model.Progression;

// Equipment and its materials as rewards: drawn out of boxes, and kept when given.
public sealed partial class EquipmentModel : IGachaRewardGenerator, IPlayerModelItemReceiver, IPlayerWalletCurrencyHolder
{
    /// <summary>Parts that fit anything.</summary>
    public const string ComponentRainbow = "ComponentRainbow";

    private const string Component = "Component";

    [JsonIgnore] public bool GachaEnabled { get; set; } = true;

    private static List<EquipmentData> Rows => S.GameData.Equipments;

    public bool AddItem(string itemId, int amount, int rarity, bool canOverflowSoftLimit = false,
        string? action = null, string? actionDetail = null, string? actionDetail2 = null)
    {
        if (S.GameData.GetEquipment(itemId) is { } row)
        {
            S.Analytics.Gain().Item(itemId, amount, "equipment", row.Type.ToString(), rarity, action, actionDetail, actionDetail2).Send();
            for (var i = 0; i < amount; i++)
                AddEquipment(itemId, rarity);
            S.PlayerModel.NoteEquipmentGiven();
            return true;
        }

        if (!itemId.StartsWith(Component, StringComparison.Ordinal))
            return false;

        S.Analytics.Gain().Item(itemId, amount, "component", null, rarity, action, actionDetail, actionDetail2).Send();
        Materials.AddItem(itemId, amount, canOverflowSoftLimit: false);
        RaiseChanged(EventMaterialAdded, 0);
        return true;
    }

    /// <summary>The parts for one kind of equipment.</summary>
    public static string GetMaterialId(string id) => id.StartsWith(Component, StringComparison.Ordinal) ? id : Component + id;

    /// <summary>Parts that fit anything are shown like a currency.</summary>
    public int? GetCurrencyAmount(string currencyId) => currencyId == ComponentRainbow ? Materials.GetAmount(currencyId) : null;

    public string? GetCurrencyIcon(string currencyId) => currencyId == ComponentRainbow ? currencyId : null;

    public bool NeedRandomizeEach(string itemId) => itemId.StartsWith(RewardIds.Equipment, StringComparison.Ordinal);

    public RewardItemModel? GenerateReward(GachaBoxData boxData, bool randomizeEach, GenerationType generationType)
    {
        var item = boxData.Item.Trim();
        var isMaterial = item.StartsWith(Component, StringComparison.Ordinal);
        var id = NeedRandomizeEach(item) ? generationType == GenerationType.Reward ? DrawFrom(GetDropPool()) : RewardIds.Equipment
            : isMaterial ? DrawMaterial(item, generationType)
            : DrawKind(item);
        return id is null ? null : new RewardItemModel(id, isMaterial ? -1 : boxData.Rarity,
            randomizeEach ? 1 : Rng.Range(boxData.MinAmount, boxData.MaxAmount + 1));
    }

    public RewardItemModel? GeneratePotentialReward(GachaBoxData boxData) =>
        S.GameData.GetEquipment(boxData.Item) is { } row ? new RewardItemModel(row.Id, boxData.Rarity, 0) : null;

    private string? DrawMaterial(string item, GenerationType generationType)
    {
        if (item == ComponentRainbow)
            return item;

        var kind = item[Component.Length..];
        var id = kind != "" ? DrawKind(kind) : generationType == GenerationType.Reward ? DrawFrom(GetDropPool()) : "";
        return id is null ? null : Component + id;
    }

    private string? DrawKind(string item)
    {
        if (S.GameData.GetEquipment(item) is { } row)
            return row.Id;
        return Enum.TryParse<EquipmentType>(item, out var type) && type.ToString() == item
            ? DrawFrom(GetDropPool().FindAll(one => one.Type == type))
            : null;
    }

    private List<EquipmentData> GetDropPool() =>
        Rows.FindAll(row => (!row.DropOnlyIfYouOwn && !IsSlotLocked(row.Type)) || HasEquimpent(row.Id));

    private static string? DrawFrom(List<EquipmentData> rows) => rows.Count == 0 ? null : Rng.Pick(rows).Id;
}
