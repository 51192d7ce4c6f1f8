using Drovane.Model.Ads;
using Drovane.Model.Features;
using Newtonsoft.Json;

namespace Drovane.Model;

public sealed partial class PlayerModel
{
    public const string StartChestPlacement = "RewardMenuChest";

    private const string CanDropEquipmentToggle = "CanDropEquipment";
    private const int Certain = 10_000;

    /// <summary>This session the menu offers a chest for an ad.</summary>
    [JsonIgnore] public bool StartChestAdAvailable { get; set; }

    /// <summary>No rewards of a run wait in the menu.</summary>
    [JsonIgnore] public bool GameSpecificCanInitStartChest { get; private set; }

    private static int FirstDropRoom => S.GameData.GetConfig("Equipment.FirstDrop.FirstRoom", 0);

    private static string FirstDropItem => S.GameData.GetConfig("Equipment.FirstDrop.ItemId", "");

    /// <summary>The player has found the first piece of equipment, so that others may follow.</summary>
    public bool CanDropEquipment() => BlackboardModel.IsToggleOn(CanDropEquipmentToggle);

    /// <summary>The equipment that this room must drop, or null.</summary>
    public string? ForceDropEquipment(int roomNumber) =>
        FirstDropItem != "" && roomNumber == FirstDropRoom && !CanDropEquipment() && FeatureSwitch.IsUnlocked("Equipment")
            ? FirstDropItem
            : null;

    public void UpdateCanDropEquipmentStatus(int roomNumber)
    {
        if (CanDropEquipment() || !FeatureSwitch.IsUnlocked("Equipment") || roomNumber < FirstDropRoom
            || CoreGameModel?.CoreGameRewards?.GetRewardById(FirstDropItem) is null)
            return;

        BeginEquipment();
    }

    /// <summary>Whoever was given a piece before he found one must be able to wear it.</summary>
    internal void NoteEquipmentGiven()
    {
        if (!CanDropEquipment() && FeatureSwitch.IsUnlocked("Equipment"))
            BeginEquipment();
    }

    /// <summary>Draws whether the menu offers a chest for an ad, unless something else waits to be shown first.</summary>
    public void UpdateStartChest()
    {
        StartChestAdAvailable = false;
        GameSpecificCanInitStartChest = CoreGameModel is not { CanCollectRunRewards: true };
        S.Log.Info("StartChest: " + DrawStartChest());
    }

    /// <summary>Null, and logged, when the game data has no such placement.</summary>
    public AdPlacementModel? GetPlacement(string placement)
    {
        if (AdPlacementModels.Find(model => model.Placement == placement) is { } known)
            return known;

        var model = new AdPlacementModel { Placement = placement };
        if (model.Data is null)
        {
            S.Log.Error($"No GD entry for mediation placement {placement}");
            return null;
        }

        AdPlacementModels.Add(model);
        return model;
    }

    private void BeginEquipment()
    {
        BlackboardModel.SetToggle(CanDropEquipmentToggle, true);
        // The shop sells equipment from now on.
        Tell<ICalendarPart>(part => part.Refresh());
    }

    private string DrawStartChest()
    {
        if (!FeatureSwitch.IsUnlocked("StartChest"))
            return "not rolled (feature locked)";
        if (GachaModel.LastGachaResult is { HasRewards: true })
            return "not rolled (pending gacha result)";
        if (!GameSpecificCanInitStartChest)
            return "not rolled (game specific block, e.g. pending run rewards)";

        var row = S.GameData.GetMediationForPlacement(StartChestPlacement);
        var chance = row?.Chance ?? 0;
        var box = S.GameData.GetConfig("Ads.StartChest.GachaBoxId", "");
        var canWatchAd = row is not null && GetPlacement(StartChestPlacement)!.CanWatchAd();
        if (!canWatchAd || chance == -1 || box == "")
            return $"not rolled (gachaBoxId={box}, chance={chance}, placementCanWatchAd={canWatchAd})";

        var roll = Random.Next(0, Certain);
        StartChestAdAvailable = roll < chance;
        return $"rolled {roll} vs chance {chance} -> {(StartChestAdAvailable ? "WON" : "lost")}";
    }
}
