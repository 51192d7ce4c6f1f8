namespace Drovane.Model.Run;

/// <summary>Anything that makes a fighter stronger or weaker.</summary>
public interface IStatsProvider
{
    List<StatModifier>? GetStatModifiers();
}

/// <summary>The stats of the hero's perks. Registered as this by whoever enables perks in a run.</summary>
public interface IHeroPerkStats : IService, IStatsProvider;

/// <summary>The stats of the pet's perks, likewise.</summary>
public interface IPetPerkStats : IService, IStatsProvider;
