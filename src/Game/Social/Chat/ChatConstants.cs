namespace Drovane.Social;

/// <summary>News about a player that the guild's chat tells by itself. The server and other players know them by number.</summary>
public static class ChatConstants
{
    public const int ChatMessageCharacterUnlocked = 100;
    public const int ChatMessageCharacterNewStar = 101;
    public const int ChatMessageEquipmentUnlocked = 102;
    public const int ChatMessageEquipmentNewRarity = 103;
    public const int ChatMessageWorldCompleted = 104;
    public const int ChatMessageNewSkin = 105;
    public const int ChatMessagePetNewStar = 106;
    public const int ChatMessagePetUnlocked = 107;
}
