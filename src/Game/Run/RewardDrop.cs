namespace Drovane.Run;

/// <summary>A reward that lies in the room.</summary>
public partial class RewardDrop : Component
{
    public string ItemId { get; private set; } = "";

    public int Rarity { get; private set; }

    public int Amount { get; private set; }

    public bool IsFromCharacterGacha { get; private set; }

    public void Init(string itemId, int rarity, int amount, bool isFromCharacterGacha) =>
        (ItemId, Rarity, Amount, IsFromCharacterGacha) = (itemId, rarity, amount, isFromCharacterGacha);
}
