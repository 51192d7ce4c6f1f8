using Drovane.Model.Commands;
using Drovane.Model.LiveOps;
using Drovane.Screens.Buying;
using Drovane.Screens.Modes;
using Drovane.Social;

namespace Drovane.Screens.Guilds;

/// <summary>Buys a gift for every member, with a note.</summary>
public sealed class GuildBuyGiftToMembersView : ViewBase<GuildBuyGiftToMembersViewModel>
{
    [Authored("The buyer's note.", Required = true)] public TextInput? Note { get; init; }

    public override void SetContext(object? context)
    {
        GuildBuyGiftToMembersViewModel.RenewEndedSeason();
        base.SetContext(context);
        Note!.Text = "";
        var buy = (ButtonBuy)MainButton!;
        buy.InitForIap("", BuyGiftForGuildCommand.IapProductId, BuyGiftForGuildCommand.IapProductId, OnBuySuccess);
        buy.PreConditionFunction = IsNoteFit;
    }

    public void OnSeasonEnded()
    {
        GuildBuyGiftToMembersViewModel.RenewEndedSeason();
        UpdateBindings();
    }

    private bool IsNoteFit()
    {
        if (TextHelpers.RemoveRichText(TextHelpers.RemoveEmojis(Note!.Text)) == Note.Text)
        {
            if (ProfanityFilterHelpers.HandleProfanity(Note.Text) || !RunStart.CheckOnline())
                return false;

            // A purchase may end after a restart, and still goes with its note.
            S.PlayerModel.GuildModel.GiftsModel.Note = Note.Text.Replace("\"", "");
            S.ModelCommandManager.Execute(new EmptyCommand(), updateUiBinders: false);
            return true;
        }

        GuildHelpers.Say("Popup.EnterName.NoEmoji");
        return false;
    }

    private Task OnBuySuccess()
    {
        GuildHelpers.Service.SendGiftsAsync().WrapErrors();
        Close();
        return Task.CompletedTask;
    }
}

public sealed class GuildBuyGiftToMembersViewModel(IGuild guild) : ViewModelBase
{
    private const string Kind = GuildGiftsModel.GuildGift;

    public string Description => Texts.Get("Popup.GiftToGuild.Message{NumTimesLeft}", Math.Max(PurchasesLeft, 0));
    public int NumberMembers => guild.NumberMembers;
    public string Reward { get; } = $"{GuildGiftModel.GetGiftCurrency(Kind)}:{GuildGiftModel.GetGiftAmount(Kind)}";
    public long SeasonTimeLeft => S.PlayerModel.SeasonalPassModel.GetTimeLeft();
    public bool GuildPurchasesLimitReached => PurchasesLeft < 1;

    private int PurchasesLeft =>
        guild.Metadata.Gifts?.GiftForGuildPurchasesLeft ?? GuildGiftsModel.GetMaxGiftsPurchasablePerGuildPerSeason(Kind);

    public static void RenewEndedSeason()
    {
        if (S.PlayerModel.SeasonalPassModel.GetTimeLeft() > 0)
            return;

        S.ModelCommandManager.Execute(new UpdateSeasonalPassCommand());
        S.PlayerModel.GuildModel.GiftsModel.CheckSeasonChange(S.PlayerModel.SeasonalPassModel.Season);
    }
}
