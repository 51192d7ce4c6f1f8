using Drovane.Model.LiveOps;
using Drovane.Model.Progression;
using Drovane.Screens.Heroes;

namespace Drovane.Screens.Events;

/// <summary>All that an event's runs can be aimed at.</summary>
public sealed class LiveEventSelectTargetRewardViewModel : ViewModelBase
{
    public LiveEventSelectTargetRewardViewModel(string eventId, string? selectedItemId)
    {
        EventId = eventId;
        SelectedItemId = selectedItemId;
        TargetType = S.GameData.GetLiveEvent(eventId)?.TargetRewardType ?? "";
        var locked = LiveEventHelpers.UpdateLockedEquipmentIds();
        ItemViewModels = [.. LiveEventTargetRewardModel.GetDefaultTargets(TargetType).Union(GetOwnedTargets(TargetType))
            .Select(id => new LiveEventSelectTargetRewardItemViewModel(id, this) { IsLocked = locked.Contains(id) })];
    }

    public string EventId { get; }

    public string TargetType { get; }

    public string? SelectedItemId { get; private set; }

    public List<LiveEventSelectTargetRewardItemViewModel> ItemViewModels { get; }

    public void OnTargetSelected(string id)
    {
        // It may have ended under the open choice.
        if (!S.PlayerModel.LiveEventsModel.Events.HasItem(EventId))
        {
            View?.Close();
            NotificationViewHelpers.OpenGeneric("Generic.Info", "Generic.EventEnded", picture: NotificationViewModel.TimeIsUp);
            return;
        }

        S.ModelCommandManager.Execute(new LiveEventSetTargetRewardCommand(EventId, id));
        SelectedItemId = id;
        View?.Close();
    }

    private static IEnumerable<string> GetOwnedTargets(string targetType)
    {
        if (targetType == LiveEventTargetRewardModel.TypeHero)
            return CharacterViewHelpers.GetCharacterListViewModels(CharacterFilter.OnlyUnlockedThatNeedMoreShards)
                .Select(static hero => hero.Id);

        EquipmentType[] premium = targetType == LiveEventTargetRewardModel.TypeGloveBoots
            ? [EquipmentType.GlovesPremium, EquipmentType.BootsPremium]
            : [];
        var types = LiveEventTargetRewardModel.GetTypes(targetType).Concat(premium).ToList();
        return S.PlayerModel.EquipmentModel.EquipmentItems.Select(static item => item.Id)
            .Where(id => S.GameData.GetEquipment(id) is { } row && types.Contains(row.Type));
    }
}

public sealed class LiveEventSelectTargetRewardItemViewModel(string id, LiveEventSelectTargetRewardViewModel popup) : ViewModelBase
{
    public string Id { get; } = id;

    public LiveEventTargetReward Target { get; } = new(id, changeTargetRewardDisabled: false);

    /// <summary>It was won a short while ago.</summary>
    public bool IsLocked { get; init; }

    public bool IsCurrent => popup.SelectedItemId == Id || popup.SelectedItemId == "Shard" + Id;

    public Sprite? TierSprite => EquipmentConverters.GetTierSprite(S.GameData.GetEquipment(Id)) ?? Hero?.TierSprite;

    public Sprite? ElementIcon => Hero is null ? null : CharactersConverters.GetElementalIcon(Hero.Element);

    public PortraitViewModel? Hero { get; } = S.GameData.GetCharacter(id) is null
        ? null
        : new CharacterItemGuildSelectCharacterViewModel(id);

    public void OnClick() => popup.OnTargetSelected(Id);
}
