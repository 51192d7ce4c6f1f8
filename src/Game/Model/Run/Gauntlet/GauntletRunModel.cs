using Newtonsoft.Json;

namespace Drovane.Model.Run;

public enum GauntletSlotType
{
    Weapon = 0,
    Armor = 1,
    GearLeft = 2,
    GearRight = 3,
    Gloves = 4,
    Boots = 5,
    Hero = 6,
    Pet = 7,
}

/// <summary>A Gauntlet run: what the player has put together on the way, and what is on offer.</summary>
public sealed class GauntletRunModel
{
    /// <summary>In the order they were filled.</summary>
    [JsonProperty("SL")] public List<GauntletSlotStateModel> Slots { get; set; } = [];

    /// <summary>The room the choices were made for; -1 without any.</summary>
    [JsonProperty("PR"), AlwaysWrite] public int PendingChoiceRoomNumber { get; set; } = -1;

    [JsonProperty("PC")] public List<GauntletChoiceModel> PendingChoices { get; set; } = [];

    [JsonProperty("HP")] public string? CurrentHeroPerkId { get; set; }

    /// <summary>Perks that came with equipment and go with it.</summary>
    [JsonProperty("EGP")] public List<string> EquipmentGrantedPerks { get; set; } = [];

    [JsonProperty("PRU")] public int RerollsUsed { get; set; }

    [JsonProperty("BCT")] public long BossClearTimeMs { get; set; }

    [JsonProperty("BD")] public bool FinalBossDefeated { get; set; }

    [JsonIgnore] public bool HasPendingChoices => PendingChoices.Count > 0;

    public GauntletSlotStateModel? GetSlot(GauntletSlotType slotType) => Slots.Find(slot => slot.SlotType == slotType);

    /// <summary>Fills the slot, whatever was in it.</summary>
    public void SetSlot(GauntletSlotStateModel slot)
    {
        Slots.RemoveAll(one => one.SlotType == slot.SlotType);
        Slots.Add(slot);
    }

    public void ClearPendingChoices()
    {
        PendingChoiceRoomNumber = -1;
        PendingChoices.Clear();
    }
}

/// <summary>A filled slot.</summary>
public sealed class GauntletSlotStateModel
{
    [JsonProperty("S")] public GauntletSlotType SlotType { get; set; }

    [JsonProperty("I")] public string? ItemId { get; set; }

    [JsonProperty("SK")] public string? SkinId { get; set; }

    /// <summary>B, A or S.</summary>
    [JsonProperty("T")] public string? Tier { get; set; }
}

/// <summary>Something the player may choose for a slot.</summary>
public sealed class GauntletChoiceModel
{
    [JsonProperty("S")] public GauntletSlotType SlotType { get; set; }

    [JsonProperty("I")] public string? ItemId { get; set; }

    [JsonProperty("SK")] public string? SkinId { get; set; }

    /// <summary>B, A or S.</summary>
    [JsonProperty("T")] public string? Tier { get; set; }
}
