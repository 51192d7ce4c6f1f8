using Drovane.Model.LiveOps;

namespace Drovane.Screens.MainMenu;

/// <summary>Keeps the calendar going for a game that is left open.</summary>
internal sealed class LobbyClock
{
    private const long Minute = 60_000;
    private const long Hour = 60 * Minute;

    private long _last;

    public bool IsDue => ModelTimeHelpers.GetTimeNow() / Minute != _last / Minute;

    public void Reset() => _last = ModelTimeHelpers.GetTimeNow();

    /// <summary>Brings shop, season, events and offers up to date. True when a new day has begun.</summary>
    public bool CatchUp()
    {
        var before = _last;
        Reset();
        // Whatever the calendar holds begins and ends on the hour; only the shop has timers of its own.
        if (_last / Hour != before / Hour)
            S.ModelCommandManager.Execute(new RefreshCalendarCommand());
        else if (S.PlayerModel.ShopModel.HasShopItemsChanged())
            S.ModelCommandManager.Execute(new UpdateShop());
        return _last / ModelTimeHelpers.DayInMilliseconds != before / ModelTimeHelpers.DayInMilliseconds;
    }
}
