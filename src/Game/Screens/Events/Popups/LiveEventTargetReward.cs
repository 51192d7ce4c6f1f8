namespace Drovane.Screens.Events;

/// <summary>The piece of equipment or the hero that an event's runs aim at.</summary>
public sealed class LiveEventTargetReward(string? targetRewardId, bool changeTargetRewardDisabled)
{
    public string? TargetRewardId { get; } = targetRewardId;

    public bool ChangeTargetRewardDisabled { get; } = changeTargetRewardDisabled;

    public string TargetRewardText => TargetRewardId is null ? ""
        : IsEquipment ? EquipmentConverters.GetEquipmentName(TargetRewardId) : CharactersConverters.GetCharacterName(HeroId);

    public Sprite? Icon => TargetRewardId is null ? null
        : IsEquipment ? EquipmentConverters.GetEquipmentIcon(TargetRewardId) : CharactersConverters.GetCharacterIcon(HeroId);

    private bool IsEquipment => S.GameData.GetEquipment(TargetRewardId!) is not null;

    // A hero is stored as the currency of his pieces.
    private string HeroId => TargetRewardId!.Replace("Shard", "");
}
