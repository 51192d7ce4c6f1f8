namespace Drovane.Model.Run;

/// <summary>Anything that makes a fighter stronger or weaker.</summary>
public interface IStatsProvider
{
    List<StatModifier>? GetStatModifiers();
}
