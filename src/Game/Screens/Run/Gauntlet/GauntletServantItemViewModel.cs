using Drovane.Model.Progression;
using Drovane.Model.Run;
using Drovane.Screens.Rewards;

namespace Drovane.Screens.Run;

/// <summary>A hero, pet or piece of equipment of a gauntlet: on offer, or in its slot. A slot may be empty.</summary>
public sealed class GauntletServantItemViewModel(GauntletSlotType slotType, string? id, string? skin, string? tier, string? heroPerk = null)
{
    private static readonly string[] SlotGlyphs = ["Gun", "Gown", "Ring", "Ring", "Hand", "Boot", "Guests", "Paw"];

    public string? Id => id;

    public bool IsEmpty => string.IsNullOrEmpty(id);

    public Sprite? SlotIcon => Assets.Get<Sprite>("Glyphs/" + SlotGlyphs[(int)slotType]);

    public string SlotName => Texts.Get("Popup.GauntletRoll.Slot." + slotType);

    public Sprite? TierSprite => string.IsNullOrEmpty(tier) ? null : Assets.Get<Sprite>("IconTier" + tier);

    /// <summary>From 0 for the plainest tier.</summary>
    public int Rank => tier switch { "S" => 2, "A" => 1, _ => 0 };

    public string Name => id is null ? "" : slotType switch
    {
        GauntletSlotType.Hero => CharactersConverters.GetCharacterName(id),
        GauntletSlotType.Pet => PetConverters.GetPetName(id),
        _ => EquipmentConverters.GetEquipmentName(id),
    };

    public Sprite? Icon => id is null ? null : !string.IsNullOrEmpty(skin) ? EquipmentConverters.GetSkinIcon(id, skin) : slotType switch
    {
        GauntletSlotType.Hero => CharactersConverters.GetCharacterIcon(id),
        GauntletSlotType.Pet => PetConverters.GetPetIcon(id),
        _ => EquipmentConverters.GetEquipmentIcon(id),
    };

    public string? TooltipText => id is null ? SlotName : slotType switch
    {
        GauntletSlotType.Hero => ItemInfoTooltipBuilder.BuildHeroText(id, heroPerk, includeName: true),
        GauntletSlotType.Pet => ItemInfoTooltipBuilder.BuildPetText(id, includeName: true),
        _ => ItemInfoTooltipBuilder.BuildEquipmentText(CreateEquipmentModel(id), includeName: true),
    };

    public static GauntletServantItemViewModel InSlot(GauntletRunModel? gauntlet, GauntletSlotType type) =>
        gauntlet?.GetSlot(type) is { } slot
            and not { ItemId: GauntletHelpers.PlaceholderCharacterId, SkinId: GauntletHelpers.PlaceholderCharacterSkinId }
            ? new(type, slot.ItemId, slot.SkinId, slot.Tier, gauntlet.CurrentHeroPerkId)
            : new(type, null, null, null);

    // As good as the best that the player owns for this slot.
    private EquipmentItemModel CreateEquipmentModel(string itemId)
    {
        var (level, rarity) = GauntletHelpers.GetEquipmentProgression(slotType);
        return new EquipmentItemModel(0, itemId, rarity) { Level = level };
    }
}
