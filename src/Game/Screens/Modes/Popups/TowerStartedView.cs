using Drovane.Data;

namespace Drovane.Screens.Modes;

/// <summary>The modifiers of a cycle in the endless tower.</summary>
public sealed class TowerStartedView : ViewBase<TowerStartedViewModel>;

public sealed class TowerStartedViewModel(LeagueCycleData? cycleData) : ViewModelBase
{
    public TowerStartedViewModel() : this(S.LeagueService?.GetLeague("EoC")?.CurrentCycleData) { }

    public List<CoreGameModifierViewModel> CoreGameModifierViewModels { get; } = GetCoreGameModifiersModel(cycleData);

    public static List<CoreGameModifierViewModel> GetCoreGameModifiersModel(LeagueCycleData? cycleData)
    {
        List<CoreGameModifierViewModel> modifiers = [];
        if (cycleData is not { } row)
            return modifiers;

        Add(row.ModifierType, row.ModifierId, row.ModifierInfo, row.ModifierEffect, row.ModifierParam, row.ModifierValue);
        Add(row.ModifierType2, row.ModifierId2, row.ModifierInfo2, row.ModifierEffect2, row.ModifierParam2, row.ModifierValue2);
        Add(row.ModifierType3, row.ModifierId3, row.ModifierInfo3, row.ModifierEffect3, row.ModifierParam3, row.ModifierValue3);
        return modifiers;

        void Add(string type, string id, string info, string effect, string param, int value)
        {
            if (!string.IsNullOrEmpty(type))
                modifiers.Add(new(type, id, info, effect, param, value));
        }
    }
}
