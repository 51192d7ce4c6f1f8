using Drovane.Social;

namespace Drovane.Foundation;

public static partial class S
{
    /// <summary>Null when the game plays without a server.</summary>
    public static IGuildsService? GuildsService => ServiceLocator.Get<IGuildsService>();

    /// <summary>Null when the game plays without a server.</summary>
    public static ChatService? ChatService => ServiceLocator.Get<ChatService>();

    /// <summary>Null when the game plays without a server.</summary>
    public static LeagueService? LeagueService => ServiceLocator.Get<LeagueService>();

    /// <summary>Null when the game plays without a server.</summary>
    public static ArenaPvPMatchmakingService? ArenaPvPMatchmakingService => ServiceLocator.Get<ArenaPvPMatchmakingService>();
}
