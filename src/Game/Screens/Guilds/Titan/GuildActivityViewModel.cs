using Drovane.Model.LiveOps;
using Drovane.Screens.Events;
using Drovane.Screens.Shop;
using Drovane.Social;

namespace Drovane.Screens.Guilds;

public sealed class GuildActivityViewModel : ViewModelBase
{
    private const string ShopType = "GuildShop";

    private readonly IGuild _guild;

    public GuildActivityViewModel(IGuild guild, GuildRank rank)
    {
        (_guild, Rank) = (guild, rank);
        if (TitanHelpers.GetActiveTitanMainEvent()?.HasEnded() != true)
            S.ModelCommandManager.Execute(new UpdateActiveLiveEventCommand(resetPlayedEventId: false));
        UpdateEvents();
    }

    public GuildRank Rank { get; }
    public GuildChestInfo? GuildChestInfo { get; private set; }
    public List<LiveEventItemViewModel> ViewModels { get; private set; } = [];
    public LiveEventItemViewModel? Selected { get; private set; }
    public List<GuildActivityChestRewardPartViewModel> ChestRewards { get; private set; } = [];
    public List<GuildActivityRewardItemViewModel> Rewards { get; private set; } = [];
    public List<GuildActivityLeaderboardPlayerItemViewModel> Players { get; private set; } = [];
    public List<ShopCategoryViewModel> ShopCategoryViewModels { get; private set; } = [];
    public bool RewardsNotification => S.PlayerModel.GuildModel.ActivityPlayerRewards.HasNotification();

    public override void Update()
    {
        GuildChestInfo?.Update();
        ViewModels.ForEach(static card => card.Update());
    }

    /// <summary>The shelves may have been restocked since the lobby last looked.</summary>
    public void OpenShop()
    {
        S.ModelCommandManager.Execute(new UpdateShop(), updateUiBinders: false, fastExecute: true);
        ShopCategoryViewModels = [.. S.GameData.ShopCategories.Where(row => row.ShopType == ShopType)
            .Select(row => new ShopCategoryViewModel(row, ShopType,
                showSideTabs: false)).Where(shelf => shelf.ShopItemViewModels.Count > 0)];
        foreach (var item in ShopCategoryViewModels.SelectMany(shelf => shelf.ShopItemViewModels))
            item.ShowRedPriceIfCantAfford = true;
    }

    /// <summary>Others have hunted since the guild was loaded.</summary>
    public async Task LoadAsync()
    {
        await GuildHelpers.Service.GetUpdatedPlayerGuildAsync();
        if (View is not { IsOpen: true } view || GuildChestInfo is not { } chest)
            return;

        ReadChest(chest);
        view.UpdateBindings();
    }

    private void UpdateEvents()
    {
        var chosen = Selected?.Id;
        ViewModels = [.. S.GameData.LiveEvents.Where(row => row.TabId == LiveEventTabs.Guild && LiveEventsViewModel.IsListed(row))
            .DistinctBy(row => row.Id)
            .Select(row => new LiveEventItemViewModel(row) { OnSelected = Choose, OnNewEventStarted = UpdateEvents, OnEventTimerEnded =
                UpdateEvents })];
        ViewModels.Sort(LiveEventsViewModel.ViewModelsComparison);
        // The last day's titan comes again in the next week, and would hide the one that is here now.
        Choose(ViewModels.Find(card => card.Id == chosen && card.IsOpen) ?? ViewModels.FirstOrDefault());
        GuildChestInfo = GuildChestInfo.GetChestInfo();
        if (GuildChestInfo is { } chest)
            ReadChest(chest);
    }

    private void ReadChest(GuildChestInfo chest)
    {
        var (scores, before) = (chest.GetChestMetadata()?.Scores, _guild.Metadata.GetPreviousChest(chest.ChestId, chest.StartDate)?.Scores);
        ChestRewards = [.. chest.Chests.Select((_, i) => new GuildActivityChestRewardPartViewModel(chest, i))];
        Rewards = GuildActivityPlayerRewards.RowsOf(chest.ChestId).ConvertAll(row => new GuildActivityRewardItemViewModel(row));
        Players = [.. _guild.Members.Select(member => (Member: member, Score: scores?.GetValueOrDefault(member.Id) ?? 0))
            .OrderByDescending(entry => entry.Score).ThenBy(entry => entry.Member.Name, StringComparer.Ordinal)
            .Select((entry, i) => new GuildActivityLeaderboardPlayerItemViewModel(entry.Member, i + 1, entry.Score,
                before?.GetValueOrDefault(entry.Member.Id) ?? 0))];
    }

    private void Choose(LiveEventItemViewModel? card)
    {
        Selected?.IsSelected = false;
        Selected = card;
        Selected?.IsSelected = true;
    }
}
