using Drovane.Social;

namespace Drovane.Screens.Chat;

/// <summary>On the chat's list: fetches older rows in time, and points to gifts that are out of sight.</summary>
public sealed class ChatChannelScrollView : Component
{
    private const float ArriveSeconds = 0.2f;
    private const float GlideSeconds = 0.5f;

    private (int First, int Last, int Count, int Gifts) _counted;
    private int _giftAbove;
    private int _giftBelow;
    private bool _isSeekingGift;

    [Authored("Shown while the newest row is out of sight.", Required = true)] public Widget? MoveToBottomButton { get; init; }
    [Authored("Counts the gifts above, on its first label.", Required = true)] public Widget? TopMarker { get; init; }
    [Authored("Counts the gifts below, on its first label.", Required = true)] public Widget? BottomMarker { get; init; }

    public ChatChannelUi? Chat { get; set; }

    private ItemList List => field ??= Require<ItemList>();
    private static List<GuildGiftModel> Gifts => S.PlayerModel.GuildModel.GiftsModel.Gifts.Items;

    public void OnMoveToBottom() => List.ShowEnd(GlideSeconds);

    public void OnNotificationTopClicked() => _isSeekingGift = true;

    public void OnNotificationBottomClicked() => List.ScrollTo(_giftBelow, seconds: GlideSeconds);

    protected override void OnEnabled() => List.ItemPlaced += Arrive;

    protected override void OnDisabled() => List.ItemPlaced -= Arrive;

    protected override void OnUpdate(float seconds)
    {
        if (Chat is not { } chat)
            return;

        var now = (List.First, List.Last, List.Count, Gifts.Count);
        if (now != _counted)
            CountGifts(chat, _counted = now);
        if (chat.CanFetch && (now.First < chat.PageSize || _isSeekingGift))
            chat.FetchAsync().WrapErrors();
        else if (_isSeekingGift && !chat.IsFetching && _giftAbove < 0)
            _isSeekingGift = false;
        if (_isSeekingGift && _giftAbove >= 0)
        {
            _isSeekingGift = false;
            List.ScrollTo(_giftAbove, seconds: GlideSeconds);
        }
    }

    private static void Arrive(SceneObject cell, object? item)
    {
        if (item is not ChatRow { ShowPopupAnimation: true } row)
            return;

        row.ShowPopupAnimation = false;
        Tween.Scale(cell, 0.6f, ArriveSeconds).Ease(Ease.OutBack).From();
    }

    private static void Mark(Widget marker, int count)
    {
        marker.Visible = count > 0;
        if (count > 0)
            marker.Object.GetBelow<Label>()?.Text = $"{count}";
    }

    private void CountGifts(ChatChannelUi chat, (int First, int Last, int Count, int Gifts) view)
    {
        var places = Gifts.Where(gift => gift.CanCollect()).Select(gift => chat.Rows.FindIndex(row => row.Id == gift.Id))
            .Where(place => place >= 0 || !chat.LoadedAll).ToList();
        var (above, below) = (places.FindAll(place => place < view.First), places.FindAll(place => place > view.Last));
        (_giftAbove, _giftBelow) = (above.DefaultIfEmpty(-1).Max(), below.DefaultIfEmpty(-1).Min());
        Mark(TopMarker!, above.Count);
        Mark(BottomMarker!, below.Count);
        MoveToBottomButton!.Visible = view.Last < view.Count - 1;
    }
}
