namespace Drovane.Social;

/// <summary>One row of a chat. Ids in it come from other players: look them up before use.</summary>
public abstract class ChatMessageModelBase
{
    /// <summary>The server's id of the message.</summary>
    public string? Id { get; set; }

    /// <summary>One of <see cref="ChatConstants"/>.</summary>
    public int Code { get; set; }

    /// <summary>Who wrote it, or whom it is about.</summary>
    public string PlayerId { get; set; } = "";

    /// <summary>As he typed it.</summary>
    public string PlayerName { get; set; } = "";

    public string? CreatedTime { get; set; }

    public string Text { get; set; } = "";
}

public sealed class ChatServerMessageModel(bool canOpenContextualMenu) : ChatMessageModelBase
{
    public bool CanOpenContextualMenu => canOpenContextualMenu;
}

/// <summary>The gift's id is the message's.</summary>
public sealed class ChatMessageGuildGiftModel(string giftType, string? message) : ChatMessageModelBase
{
    public string GiftType => giftType;

    /// <summary>The buyer's note, as he typed it.</summary>
    public string? Message => message;
}

public sealed class ChatMessageTopGuildsEndedModel : ChatMessageModelBase;

public sealed class ChatMessageCharacterReceivedModel(string characterId, int stars) : ChatMessageModelBase
{
    public string CharacterId => characterId;

    public int Stars => stars;
}

public sealed class ChatMessagePetReceivedModel(string petId, int stars) : ChatMessageModelBase
{
    public string PetId => petId;

    public int Stars => stars;
}

public sealed class ChatMessageEquipmentReceivedModel(string equipmentId, int rarity) : ChatMessageModelBase
{
    public string EquipmentId => equipmentId;

    public int Rarity => rarity;
}

public sealed class ChatMessageSkinReceivedModel(string skinId, int rarity) : ChatMessageModelBase
{
    public string SkinId => skinId;

    public int Rarity => rarity;
}

public sealed class ChatMessageWorldCompletedModel(int worldId) : ChatMessageModelBase
{
    public int WorldId => worldId;
}
