using Drovane.Model.Ads;
using Drovane.Services;

namespace Drovane.Screens.Ads;

/// <summary>Opens the board of riddles and fetches what was earned there.</summary>
public sealed class OfferWall(RiddleBoard board) : IOfferWall
{
    private const string Network = "tj";
    private const int ConnectTries = 20;

    public void Connect()
    {
        board.BalanceReported += OnBalance;
        board.ContentShown += static () => S.Analytics.Open().OfferWall(null, Network).Send();
        board.ContentDismissed += () => ClaimAfterWall().WrapErrors();
        board.Connect();
    }

    public async Task Show(string placement)
    {
        S.ModelCommandManager.Execute(new OpenOfferWallCommand());
        if (ClaimOfferWallRewardCommand.IsBalanceKept && await Waiting.Until(() => board.IsContentReady))
            board.ShowContent();
    }

    public void RequestCredits()
    {
        if (S.PlayerModel.HasOpenedOfferWall)
            board.RequestBalance();
    }

    public async Task RequestCreditsAsync()
    {
        for (var tries = 0; tries < ConnectTries && S.PlayerModel.HasOpenedOfferWall && !board.IsConnected; tries++)
            await Wait.Real(0.5f);
        RequestCredits();
    }

    private static void OnBalance(int amount)
    {
        if (amount > 0)
            S.ModelCommandManager.Execute(new SetOfferWallCurrentBalanceCommand(amount), isCritical: true, fastExecute: true);
    }

    private async Task ClaimAfterWall()
    {
        S.Analytics.Close().OfferWall(null, Network).Send();
        RequestCredits();
        await Wait.Real(1.5f);
        await OfferWallHelpers.OpenOfferWallRewardIfNeededAsync();
    }
}
