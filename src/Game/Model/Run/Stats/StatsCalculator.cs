using static Drovane.Model.Run.StatModifier;

namespace Drovane.Model.Run;

/// <summary>Adds up what makes one fighter strong. Percentages are in hundredths of a percent.</summary>
public partial class StatsCalculator
{
    private readonly List<StatModifier> _statModifiers = [];

    public StatsCalculator(bool rebuild = true)
    {
        if (rebuild)
            Rebuild();
    }

    /// <summary>Starts afresh. Fighters add their own sources.</summary>
    public virtual void Rebuild() => Clear();

    public void AddStatsProvider(IStatsProvider provider) => AddStats(provider.GetStatModifiers());

    public void AddStats(IEnumerable<StatModifier>? statModifiers) => _statModifiers.AddRange(statModifiers ?? []);

    public void AddStat(StatModifier statModifier) => _statModifiers.Add(statModifier);

    public void RemoveStatsOfType(ModifierTypes statModifierType) => _statModifiers.RemoveAll(stat => stat.ModifierType == statModifierType);

    /// <summary>Everything flat, raised by everything in percent.</summary>
    public int GetStat(ModifierTypes statType, int startValue = 0, TargetTypes target = TargetTypes.All, bool mustMatchTarget = false)
    {
        var flat = GetStatAbsolute(statType, startValue, target, mustMatchTarget);
        return flat + flat.ApplyPercentage(GetStatPercentage(statType, target, mustMatchTarget));
    }

    public int GetStatAbsolute(ModifierTypes statType, int startValue = 0, TargetTypes target = TargetTypes.All, bool mustMatchTarget = false) =>
        startValue + Sum(statType, OperationTypes.Absolute, target, mustMatchTarget);

    public int GetStatPercentage(ModifierTypes statType, TargetTypes target = TargetTypes.All, bool mustMatchTarget = false) =>
        Sum(statType, OperationTypes.Percent, target, mustMatchTarget);

    public void GetStatModifiers(List<StatModifier> collection, ModifierTypes statType, OperationTypes opType,
        TargetTypes target = TargetTypes.All, bool mustMatchTarget = false)
    {
        foreach (var stat in _statModifiers)
            if (Counts(stat, statType, opType, target, mustMatchTarget))
                collection.Add(stat);
    }

    /// <summary>Whether a modifier made for some targets counts against this one.</summary>
    public static bool IsTargetMatch(TargetTypes modifierTargetType, TargetTypes target, bool mustMatchTarget)
    {
        if (mustMatchTarget)
            return modifierTargetType == target;
        if ((modifierTargetType & (TargetTypes.Minion | TargetTypes.Boss)) != TargetTypes.Minion)
            return (modifierTargetType & target) != 0;

        // A minion is anybody but a boss.
        var others = modifierTargetType & ~TargetTypes.Minion;
        return (target & TargetTypes.Boss) == 0 && (others == TargetTypes.None || (others & target) != 0);
    }

    protected void Clear() => _statModifiers.Clear();

    private int Sum(ModifierTypes statType, OperationTypes opType, TargetTypes target, bool mustMatchTarget)
    {
        var sum = 0;
        foreach (var stat in _statModifiers)
            if (Counts(stat, statType, opType, target, mustMatchTarget))
                sum += stat.Value;
        return sum;
    }

    private static bool Counts(StatModifier stat, ModifierTypes statType, OperationTypes opType, TargetTypes target, bool mustMatchTarget) =>
        stat.ModifierType == statType && stat.OperationType == opType && IsTargetMatch(stat.TargetType, target, mustMatchTarget);
}
