using Drovane.Model;
using Drovane.Model.Commands;
using Drovane.Model.MiniGames;

namespace Drovane.Screens.MiniGames;

/// <summary>The stall's main prize, and how many tokens are collected for it.</summary>
public sealed class KeepsakeCarnivalViewModel : ViewModelBase
{
    private const string KeepsakeTag = "Keepsake";
    private const string Fragment = "Fragment";

    public KeepsakeCarnivalViewModel()
    {
        var cycle = S.PlayerModel.LiveOpsModel.GamifiedGachaEventModel!.MiniGameEventData!;
        (TicketType, MiniGameRewardsId) = (cycle.Currency, cycle.MiniGameRewardsId);
        MainKeepsakeRewardId = S.GameData.GetGachaBox(MiniGameRewardsId)
            .Where(static row => row.Tag == KeepsakeTag).Select(static row => row.Item.Replace(Fragment, "",
                StringComparison.Ordinal)).FirstOrDefault("");
        if (MainKeepsakeRewardId == "")
            S.Log.Error($"{MiniGameRewardsId} is missing Item type of Keepsake Fragment!");
    }

    /// <summary>What one box costs.</summary>
    public CurrencyType TicketType { get; }

    public string MiniGameRewardsId { get; }

    public string MainKeepsakeRewardId { get; }

    public int MaxCarnivalTokens { get; } = MiniGameKeepsakeCarnivalClaimMainRewardCommand.Price;

    public int Tickets => S.PlayerModel.CurrencyInventory.GetAmount(TicketType);

    public int Tokens => S.PlayerModel.CurrencyInventory.GetAmount(CurrencyType.CarnivalToken);

    public string MainPrizeTitle => KeepsakesConverter.GetName(MainKeepsakeRewardId);

    public Sprite? MainPrizeIcon => KeepsakesConverter.GetFragmentIcon("Fragment" + MainKeepsakeRewardId);

    public string TokensHintText =>
        Texts.Get("Popup.MiniGameEvent.CarnivalTokens.HintText{KeepsakeName}{TokensAmount}", MainPrizeTitle, MaxCarnivalTokens);

    public string TokensAmount => $"{Tokens}/{MaxCarnivalTokens}";

    public float TokensShare => Math.Clamp((float)Tokens / MaxCarnivalTokens, 0f, 1f);

    public bool CanClaimMainReward => Tokens >= MaxCarnivalTokens;

    public IModelCommand ClaimMainReward => new MiniGameKeepsakeCarnivalClaimMainRewardCommand(MiniGameRewardsId);
}
