using Drovane.Model.Commands;
using Drovane.Model.Timers;
using Drovane.Services;

namespace Drovane.Model.LiveOps;

/// <summary>Opens and closes offers by the calendar, once the right time is known.</summary>
public sealed class InitLiveOpsCommand : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        if (!OnlineState.IsClockConfirmed)
            return ModelCommandErrorType.Ok;

        FutureMoments.PullBack(S.PlayerModel);
        var offers = S.PlayerModel.LiveOpsModel;
        offers.LiveOpsDailyGiftModel.Init();
        offers.CalendarOffersModel.Init();
        offers.GifPathModel.Init();
        offers.PiggyBankModel.Init();
        offers.VaultModel.Init();
        offers.OnePlusOneOfferModel.Init();
        offers.UpdateMiniGames();
        return ModelCommandErrorType.Ok;
    }
}
