using Drovane.Data;

namespace Drovane.Model.Run;

public static class ArenaPvpHelpers
{
    public static bool IsArenaPvpEvent(LiveEventData? liveEventData) =>
        string.Equals(liveEventData?.Category, "ArenaPvP", StringComparison.OrdinalIgnoreCase);
}
