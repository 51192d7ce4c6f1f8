using Drovane.Model.Commands;
using Drovane.Screens.Rewards;
using Drovane.Social;

namespace Drovane.Screens.Chat;

/// <summary>A gift. It can be collected once the server's notice of it has come.</summary>
public sealed class ChatGiftRow(ChatMessageGuildGiftModel message) : ChatRow(message.Id, message.PlayerId, message.PlayerName, message.Text)
{
    public Sprite? Icon => AssetRepositoryConverters.GetCurrency(GuildGiftModel.GetGiftCurrency(message.GiftType));
    public int GiftAmount => GuildGiftModel.GetGiftAmount(message.GiftType);
    public string Note => string.IsNullOrEmpty(message.Message) ? "" : $"\"{message.Message}\"";
    public long TimeLeft => Gift?.GetTimeLeft() ?? 0;
    public bool CanCollect => Gift?.CanCollect() ?? false;

    public string WhyNot => Gift switch
    {
        null => Texts.Get("Chat.Gift.NotHere"),
        { Collected: true } => Texts.Get("Chat.Gift.Collected"),
        _ when TimeLeft < 1 => Texts.Get("Chat.Gift.Expired"),
        _ => Texts.Get("Popup.Guilds.Chat.Gift.GuildGift.LimitReached.Message{NumClaimed}",
            GuildGiftsModel.GetMaxClaimableGiftsPerPlayerPerSeason(message.GiftType)),
    };

    public override string OverrideTemplate => "Gift";

    private GuildGiftModel? Gift => S.PlayerModel.GuildModel.GiftsModel.Gifts.Get(Id);

    public void OnClickCollect()
    {
        var button = Ui.Selected;
        if (S.ModelCommandManager.Execute(new CollectGuildGiftCommand(Id!)) == ModelCommandErrorType.Ok)
            OpenRewardsViewHelper.ShowRewards(showRewardsView: false, button);
    }

    public void OnTimeUp() => UiBinder.UpdateAllBinders();
}
