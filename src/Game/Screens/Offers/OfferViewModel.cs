using Drovane.Model.LiveOps;

namespace Drovane.Screens.Offers;

/// <summary>What the timed offers have in common.</summary>
public abstract class OfferViewModel : ViewModelBase
{
    public bool IsAutoOpened { get; init; }

    public long RunStartTime => string.IsNullOrEmpty(StartDate) ? 0 : ModelTimeHelpers.ConvertIsoDateStringToUnixMilliseconds(StartDate);

    /// <summary>What the player can see and could buy now.</summary>
    public abstract IEnumerable<OfferPurchase> VisibleOffers { get; }

    /// <summary>The offer may end while the player looks at it.</summary>
    public virtual void OnTimeUp() => View?.UpdateBindings();

    protected static LiveOpsModel LiveOps => S.PlayerModel.LiveOpsModel;

    protected abstract string? StartDate { get; }

    protected long GetTimeLeft(string? duration) =>
        string.IsNullOrEmpty(duration) ? 0 : ModelTimeHelpers.TimeLeftInRange(RunStartTime, duration);
}
