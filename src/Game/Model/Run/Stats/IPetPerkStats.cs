namespace Drovane.Model.Run;

/// <summary>The service that knows what the perks of a run add to the stats of the player's pet.</summary>
public interface IPetPerkStats : IStatsProvider;
