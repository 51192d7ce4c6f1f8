using System.Globalization;
using Drovane.Data;
using Drovane.Model;
using Drovane.Model.LiveOps;
using Drovane.Model.MiniGames;
using Drovane.Model.Progression;
using Drovane.Model.Run;
using Drovane.Model.Commands;
using Drovane.Model.Features;
using Drovane.Model.Inventories;
using Drovane.Model.Rewards;
using Drovane.Screens.Buying;
using Drovane.Screens.Heroes;
using Drovane.Screens.Leagues;
using Drovane.Screens.MainMenu;
using Drovane.Screens.Modes;
using Drovane.Screens.Options;
using Drovane.Screens.Pets;
using Drovane.Screens.Rewards;
using Drovane.Screens.Run;
using Drovane.Screens.Shop;
using Drovane.Screens.TopBar;
using Drovane.Services;
using Newtonsoft.Json;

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
