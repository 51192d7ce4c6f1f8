using Drovane.Model.Commands;

namespace Drovane.Model.Ads;

/// <summary>Counts one watch against the limit of a placement.</summary>
public sealed class WatchedAdCommand(string placement) : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        if (S.PlayerModel.GetPlacement(placement) is not { } watched)
            return ModelCommandErrorType.Error;

        watched.WatchedAd();
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Adds to what ads have earned, in hundred-thousandths.</summary>
public sealed class AddAdRevenueCommand(int amount) : IModelCommand
{
    public int Amount => amount;

    public ModelCommandErrorType Execute()
    {
        S.PlayerModel.BlackboardModel.IncreaseCounter("AdRevenue", Amount);
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Notes when the card that skips ads was last offered, in ticks.</summary>
public sealed class UpdateLastSeenAdNudgePopupCommand(long lastSeenAdNudgePopup) : IModelCommand
{
    public long LastSeenAdNudgePopup => lastSeenAdNudgePopup;

    public ModelCommandErrorType Execute()
    {
        S.PlayerModel.ShopModel.LastAdfreeNudgeShownTime = LastSeenAdNudgePopup;
        return ModelCommandErrorType.Ok;
    }
}
