namespace Drovane.Social;

/// <summary>The kinds of chat messages. The server and other players know them by number.</summary>
public static class ChatConstants
{
    // What the socket says of a message.
    public const int ChatMessageCodeNormal = 0;
    public const int ChatMessageCodeMessageUpdate = 1;
    public const int ChatMessageCodeMessageRemove = 2;

    // What the server announces; the last is made by the game.
    public const int ChatMessageCodeJoined = 3;
    public const int ChatMessageCodeAdded = 4;
    public const int ChatMessageCodeLeft = 5;
    public const int ChatMessageCodeKicked = 6;
    public const int ChatMessageCodeBanned = 8;
    public const int ChatMessageCodePromoted = 20;
    public const int ChatMessageCodePromotedSuperAdmin = 21;
    public const int ChatMessageCodeDemoted = 22;
    public const int ChatMessageCodeDemotedToAdmin = 23;
    public const int ChatMessageCodeJoinRequestReceived = 24;
    public const int ChatMessageCodeGuildGift = 25;
    public const int ChatMessageCodeChestReceived = 30;
    public const int ChatMessageCodeTopGuildEnded = 31;
    public const int ChatMessageGuildCreated = 99;

    // News that a player's game posts about him.
    public const int ChatMessageCharacterUnlocked = 100;
    public const int ChatMessageCharacterNewStar = 101;
    public const int ChatMessageEquipmentUnlocked = 102;
    public const int ChatMessageEquipmentNewRarity = 103;
    public const int ChatMessageWorldCompleted = 104;
    public const int ChatMessageNewSkin = 105;
    public const int ChatMessagePetNewStar = 106;
    public const int ChatMessagePetUnlocked = 107;
}
