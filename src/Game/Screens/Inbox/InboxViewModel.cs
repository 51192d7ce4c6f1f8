using Drovane.Data;
using Drovane.Model.Commands;
using Drovane.Model.LiveOps;
using Drovane.Screens.Options;
using Drovane.Services;

namespace Drovane.Screens.Inbox;

/// <summary>The player's letters, newest first: from the server, from promotions, and from the game itself.</summary>
public sealed class InboxViewModel : ViewModelBase
{
    private readonly InboxDataStorage<InboxItemViewModel> _storage = new();
    private readonly InboxModel _inbox = S.PlayerModel.InboxModel;
    private List<string> _current = [];
    private bool _hasLoaded;
    private bool _hasAllLetters;

    public InboxViewModel()
    {
        _inbox.OnInboxChanged += OnInboxChanged;
        Load();
    }

    public List<InboxItemViewModel> Messages { get; private set; } = [];

    public LoadStatus Status { get; private set; }

    public bool Loading => Status == LoadStatus.Loading;

    public SocialLinksViewModel SocialLinks { get; } = new();

    public bool HasNext => Next is not null;

    private static bool IsOnline => S.InternetReachability is { IsInternetConfirmed: true };

    private InboxItemViewModel? Next => Messages.Find(static letter => letter.ShowNotification);

    private static IEnumerable<EventPromotionData> Promotions => S.GameData.EventPromotions.Where(static row => row.AddInboxMessage);

    public void Load() => InitAsync().WrapErrors();

    public void OpenNext() => Next?.OnClick();

    public override void Update()
    {
        var next = Next;
        Messages.ForEach(letter => letter.IsNext = letter == next);
    }

    public override void OnClose()
    {
        base.OnClose();
        _inbox.OnInboxChanged -= OnInboxChanged;
    }

    public void UpdateReadStatus()
    {
        if (!IsOnline || Loading || S.Nakama?.InboxSummaryModel is null || _current.TrueForAll(_inbox.HasRead))
            return;

        // The command forgets what is not listed. A letter that only failed to load could then be claimed again.
        if (_hasAllLetters)
            S.ModelCommandManager.Execute(new InboxMessagesReadCommand(_current));
        else
        {
            // Those that the list had no room for count as seen: nothing else would ever take their mark off the lobby.
            var seen = _hasLoaded ? _current : Messages.ConvertAll(static letter => letter.Id);
            foreach (var id in seen.FindAll(id => !_inbox.HasRead(id)))
                S.ModelCommandManager.Execute(new InboxSingleMessageReadCommand(id), updateUiBinders: false, fastExecute: true);
            S.ModelCommandManager.Execute(new EmptyCommand());
        }
    }

    private static InboxItemViewModel FromPromotion(EventPromotionData row) => new()
    {
        Id = row.GetMessageIdFromEventPromotion(),
        Subject = S.Localization.GetLocalizationFromString(row.InboxMessageSubject),
        Text = S.Localization.GetLocalizationFromString(row.InboxMessageBody),
        Date = ModelTimeHelpers.ConvertIsoDateStringToUnixMilliseconds(row.Start),
    };

    private static InboxItemViewModel FromGame(ClientSideInboxItem item) => new()
    {
        Id = item.Id,
        Subject = item.GetSubject(),
        Text = item.GetMessage(),
        Date = item.CreationTimeMS,
        RewardId = item.RewardId,
        RewardAmount = item.RewardAmount,
        RewardId2 = item.RewardId2,
        RewardAmount2 = item.RewardAmount2,
        DeleteOnClose = item.DeleteOnClose,
        ValidityDurationMilli = item.ValidityDurationInMilliseconds,
    };

    private async Task InitAsync()
    {
        Status = IsOnline ? LoadStatus.Loading : LoadStatus.Failed;
        if (!IsOnline)
            return;

        try
        {
            var most = S.GameData.GetConfig("Inbox.MaxMessages", 30);
            var lists = await Task.WhenAll(_storage.LoadListDataForSystemAsync(most), _storage.LoadListDataForCurrentUserAsync(most));
            if (S.ReloadManager is { IsReloading: true })
                return;

            _hasLoaded = Array.TrueForAll(lists, static list => list is not null);
            _hasAllLetters = S.Nakama?.InboxSummaryModel?.MessageIds is not null && Array.TrueForAll(lists, list => list?.Count < most);
            Show(lists.SelectMany(static list => list ?? []));
            Status = Messages.Count == 0 && Array.Exists(lists, static list => list is null) ? LoadStatus.Failed : LoadStatus.Ready;
        }
        finally
        {
            if (Loading)
                Status = LoadStatus.Failed;
            View?.UpdateBindings();
        }
    }

    private void Show(IEnumerable<InboxItemViewModel> stored)
    {
        _inbox.RemoveExpired();
        var local = Promotions.Select(FromPromotion).Concat(_inbox.ClientSideInboxItems.Select(FromGame).Reverse()).ToList();
        local.ForEach(static letter => letter.Init());
        List<InboxItemViewModel> all = [.. stored, .. local];
        // Those that were thrown away too: the server still has them, and their marks must stay. One that comes later, even while
        // this list is open, will be new.
        _current = [.. (S.Nakama?.InboxSummaryModel?.MessageIds ?? []).Union(all.Select(static letter => letter.Id))
            .Where(id => InboxDataStorage.CanShowMessage(id) || _inbox.HasRead(id))];
        Messages = [.. all.Where(letter => InboxDataStorage.CanShowMessage(letter.Id)
            && !_inbox.Deleted.Contains(letter.Id))
            .OrderByDescending(static letter => letter.Date)];
        Messages.FindAll(static letter => letter.HasReward).ForEach(TrackReward);
    }

    private void TrackReward(InboxItemViewModel letter)
    {
        InboxDataStorage.ResolveMessageDurationMilliseconds(letter.Id, out var from, out var to);
        if (letter.ValidityDurationMilli == 0 && from > 0 && to > 0)
            (letter.Date, letter.ValidityDurationMilli) = (from, Math.Max(to - from, 0));

        if (_inbox.HasClaimed(letter.Id))
            letter.RemoveReward();
        else if (!_inbox.NeedToClaim.Contains(letter.Id))
            _inbox.NeedToClaim.Add(letter.Id);
    }

    private void OnInboxChanged(string eventId, string messageId)
    {
        if (eventId == InboxModel.EventMessageDeleted)
            Messages = Messages.FindAll(letter => letter.Id != messageId);
        else if (eventId == InboxModel.EventMessageClaimed)
            Messages.Find(letter => letter.Id == messageId)?.RemoveReward();
    }
}
