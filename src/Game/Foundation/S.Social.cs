using Drovane.Social;

namespace Drovane.Foundation;

public static partial class S
{
    /// <summary>Null when the game plays without a server.</summary>
    public static IGuildsService? GuildsService => ServiceLocator.Get<IGuildsService>();

    /// <summary>Null when the game plays without a server.</summary>
    public static ILeagueService? LeagueService => ServiceLocator.Get<ILeagueService>();

    /// <summary>Null when the game plays without a server.</summary>
    public static IArenaPvPMatchmakingService? ArenaPvPMatchmakingService => ServiceLocator.Get<IArenaPvPMatchmakingService>();
}
