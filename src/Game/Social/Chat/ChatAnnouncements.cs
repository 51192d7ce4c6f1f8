using System.Globalization;
using Drovane.Model.Progression;
using Nakama;
using static Drovane.Social.ChatConstants;

namespace Drovane.Social;

/// <summary>Turns what the server writes into a guild's chat into rows in the player's language.</summary>
internal static class ChatAnnouncements
{
    private const string Prefix = "Popup.Guilds.Chat.";

    private static readonly Dictionary<int, string> TextIds = new()
    {
        [ChatMessageCodeJoined] = "Joined",
        [ChatMessageCodeAdded] = "Accepted",
        [ChatMessageCodeLeft] = "Left",
        [ChatMessageCodeKicked] = "Kicked",
        [ChatMessageCodeBanned] = "Banned",
        [ChatMessageCodePromoted] = "Promoted",
        [ChatMessageCodePromotedSuperAdmin] = "PromotedSuperAdmin",
        [ChatMessageCodeDemoted] = "Demoted",
        [ChatMessageCodeDemotedToAdmin] = "DemotedToAdmin",
        [ChatMessageCodeJoinRequestReceived] = "JoinRequested",
        [ChatMessageCharacterUnlocked] = "CharacterUnlocked",
        [ChatMessageCharacterNewStar] = "CharacterNewStar",
        [ChatMessageEquipmentUnlocked] = "EquipmentUnlocked",
        [ChatMessageEquipmentNewRarity] = "EquipmentNewStar",
        [ChatMessageWorldCompleted] = "WorldCompleted",
        [ChatMessagePetNewStar] = "Pet.NewStar",
        [ChatMessagePetUnlocked] = "Pet.Unlocked",
    };

    /// <summary>Null for what has no row, and for what names something that our tables don't have.</summary>
    public static ChatMessageModelBase? Read(IApiChannelMessage message, Dictionary<string, string?> data)
    {
        if (Number(data.GetValueOrDefault("type")) is not { } code || CreateModel(code, data) is not { } model)
            return null;

        model.Id = message.MessageId;
        model.Code = code;
        model.PlayerId = data.GetValueOrDefault("playerTargetId") ?? message.SenderId;
        model.PlayerName = data.GetValueOrDefault("playerTargetName") ?? "";
        model.CreatedTime = message.CreateTime;
        model.Text = TextOf(model, data) ?? "";
        return model.Text == "" ? null : model;
    }

    private static int? Number(string? text) => int.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : null;

    private static ChatMessageModelBase? CreateModel(int code, Dictionary<string, string?> data)
    {
        var id = data.GetValueOrDefault("param1") ?? "";
        var grade = Math.Max(Number(data.GetValueOrDefault("param2")) ?? 0, 0);
        var tables = S.GameData;
        var isRarity = tables.EquipmentRarities.Exists(row => row.Rarity == grade);
        return code switch
        {
            <= ChatMessageCodeJoinRequestReceived => new ChatServerMessageModel(canOpenContextualMenu: true),
            ChatMessageCodeGuildGift when data.GetValueOrDefault("giftType") is { } type =>
                new ChatMessageGuildGiftModel(type, data.GetValueOrDefault("message")),
            ChatMessageCodeChestReceived => new ChatServerMessageModel(canOpenContextualMenu: false),
            ChatMessageCodeTopGuildEnded => new ChatMessageTopGuildsEndedModel(),
            ChatMessageCharacterUnlocked or ChatMessageCharacterNewStar when tables.GetCharacter(id) is not null =>
                new ChatMessageCharacterReceivedModel(id, grade),
            ChatMessagePetUnlocked or ChatMessagePetNewStar when tables.GetPetCharacter(id) is not null =>
                new ChatMessagePetReceivedModel(id, grade),
            ChatMessageEquipmentUnlocked or ChatMessageEquipmentNewRarity when isRarity && tables.GetEquipment(id) is not null =>
                new ChatMessageEquipmentReceivedModel(id, grade),
            ChatMessageWorldCompleted when Number(id) is { } world && Texts.Find($"Worlds.{world}.Name") is not null =>
                new ChatMessageWorldCompletedModel(world),
            ChatMessageNewSkin when isRarity && SkinsModel.GetInfoFromItemId(id) is (var wearer, { } skin)
                && tables.GetSkin(skin, wearer) is not null =>
                new ChatMessageSkinReceivedModel(id, grade),
            _ => null,
        };
    }

    private static string? TextOf(ChatMessageModelBase model, Dictionary<string, string?> data)
    {
        var target = ChatChannel.GetColoredPlayerName(model.PlayerId, model.PlayerName);
        var initiator = ChatChannel.GetColoredPlayerName(data.GetValueOrDefault("playerInitiatorId"),
            data.GetValueOrDefault("playerInitiatorName"));
        string? WithNumber(string textId, string member) =>
            Number(data.GetValueOrDefault(member)) is { } number ? Texts.Get(textId, number) : null;

        return model switch
        {
            ChatMessageGuildGiftModel gift => Texts.Find($"{Prefix}Gift.{gift.GiftType}", target, initiator),
            ChatMessageSkinReceivedModel skin => Texts.Get(Prefix + "SkinUnlocked{Player}{SkinOwner}", target, NameOfWearer(skin.SkinId)),
            ChatMessageTopGuildsEndedModel => WithNumber("Chat.TopGuildEnded{Rank}", "rank"),
            { Code: ChatMessageCodeChestReceived } => WithNumber(Prefix + "Chest{Level}", "chestLevel"),
            _ => TextIds.TryGetValue(model.Code, out var textId) ? Texts.Get(Prefix + textId, target, initiator) : null,
        };
    }

    private static string NameOfWearer(string skinItemId) => SkinsModel.GetInfoFromItemId(skinItemId).WearerId is { } wearer
        && S.GameData.GetCharacter(wearer) is not null
            ? CharactersConverters.GetCharacterName(wearer)
            : EquipmentConverters.GetEquipmentName(SkinsModel.GetInfoFromItemId(skinItemId).WearerId);
}
