/*
 * Spends magic items on one target. Execute checks the amount and the balance, then goes to UseKit
 * for items that raise rarity and to UsePass for the rest, and saves the profile only if that
 * returned Ok. Both check the target in full before they change or pay anything, and a refusal
 * names the target and the reason. What an item does comes from MagicItemHelpers.
 */
using System.Globalization;
using Drovane.Model.Commands;
using Drovane.Model.Currencies;
using Drovane.Social;
using static Drovane.Model.Progression.MagicItemHelpers;

namespace Drovane.Model.Progression;

/// <summary>Uses magic items up on their target.</summary>
/// <param name="magicItem">Which.</param>
/// <param name="targetId">A hero, a pet, or the number of a piece of equipment.</param>
/// <param name="amountMagicItemsToUse">How many. A kit needs one.</param>
public sealed class UseMagicItemCommand(CurrencyType magicItem, string targetId, int amountMagicItemsToUse) : IModelCommand
{
    private const string Action = "use_magic_item";

    public CurrencyType MagicItem { get; } = magicItem;

    public string TargetId { get; } = targetId;

    public int AmountMagicItemsToUse { get; } = amountMagicItemsToUse;

    public ModelCommandErrorType Execute()
    {
        // An amount of 0 or less is turned away before the balance is asked for. Other currency
        // can't stand in for missing magic items.
        if (AmountMagicItemsToUse < 1 || !Cashier.CanAfford(MagicItem, AmountMagicItemsToUse, currencyExchangeAllowed: false))
            return CommandHelpers.Refuse($"UseMagicItemCommand: cannot pay for magic item {MagicItem}");

        // A currency that is no magic item also lands in UsePass, where it is refused for want of
        // a shard prefix.
        var result = GetEffectType(MagicItem) == EffectType.RarityUp ? UseKit() : UsePass();
        if (result == ModelCommandErrorType.Ok)
            S.PlayerModel.SavePlayerProfile();
        return result;
    }

    private ModelCommandErrorType UseKit()
    {
        var equipment = S.PlayerModel.EquipmentModel;
        // For a kit the target is the uid of a piece written as a number; text that isn't a number
        // is refused just like an unknown uid.
        if (!int.TryParse(TargetId, CultureInfo.InvariantCulture, out var uid) || equipment.GetEquipment(uid) is not { } item)
            return Refuse("is not in inventory");
        if (FindWrongKind(item.EquipmentType) is { } wrongKind)
            return Refuse(wrongKind);
        if (item.IsMaxRarity)
            return Refuse("is already at max rarity");

        item.Rarity++;
        // Uses the rarity after the raise, so it must stay below the increment.
        equipment.AdvertiseInChatModel.AddEquipmentRarity(item.Id, item.Rarity);
        if (equipment.IsEquipped(uid))
            GuildSharedCharactersManager.UpdateEquipmentAsync().WrapErrors();
        Pay(item.Id);
        return ModelCommandErrorType.Ok;
    }

    private ModelCommandErrorType UsePass()
    {
        var player = S.PlayerModel;
        var isForPets = GetTargetType(MagicItem) == TargetType.Pet;
        var isOwned = isForPets ? player.PetCharactersModel.HasUnlocked(TargetId) : player.CharactersModel.HasUnlocked(TargetId);
        // Recruitment passes need a target the player lacks, the other passes one that is owned.
        // This line refuses an owned target with a recruitment pass, the next check a target that
        // is not owned with any other pass.
        if (isOwned && IsRecruitment(MagicItem))
            return Refuse("is unlocked");
        if (GetShardPrefix(MagicItem) is not { } shards || (!isOwned && !IsRecruitment(MagicItem)))
            return Refuse("is not in inventory");
        // Shards are currencies named by prefix and target, so a target id that forms no known
        // currency is not a hero or pet of this kind.
        if (!CurrencyTypes.TryParse(shards + TargetId, out _))
            return Refuse(isForPets ? "is not a pet" : "is not a character");

        // Paid once no refusal is left. The box id carries the amount, so three passes that give
        // plain hero shards ask for "Shard", the hero's id and ":3".
        Pay(null);
        CommandHelpers.GrantAndShow(
            player.GachaModel.GetGachaRewards($"{shards}{TargetId}:{AmountMagicItemsToUse}"), canOverflowSoftLimit: true, Action,
                $"{MagicItem}");
        return ModelCommandErrorType.Ok;
    }

    /// <summary>
    /// Gives null when the piece fits the kit. It is called for kits alone, so the last case stands
    /// for the kit for gloves and boots.
    /// </summary>
    private string? FindWrongKind(EquipmentType type) => GetTargetType(MagicItem) switch
    {
        TargetType.Weapon => type == EquipmentType.Weapon ? null : "is not a weapon",
        TargetType.ArmorGear => type is EquipmentType.Armor or EquipmentType.Gear or EquipmentType.GearLeft or EquipmentType.GearRight
            ? null : "is not an armor and not a gear",
        _ => type is EquipmentType.Boots or EquipmentType.BootsPremium or EquipmentType.Gloves or EquipmentType.GlovesPremium
            ? null : "is not an armor and not a boot or glove",
    };

    private void Pay(string? detail) =>
        Cashier.Pay(MagicItem, AmountMagicItemsToUse, currencyExchangeAllowed: false, Action, $"{MagicItem}", detail);

    private ModelCommandErrorType Refuse(string why) => CommandHelpers.Refuse($"UseMagicItemCommand: {TargetId} {why}");
}
