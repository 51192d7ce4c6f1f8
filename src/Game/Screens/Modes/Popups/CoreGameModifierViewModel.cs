using Drovane.Run.Perks;

namespace Drovane.Screens.Modes;

/// <summary>Something that holds for every run of a cycle or an event.</summary>
public sealed class CoreGameModifierViewModel(LiveEventItemVulnerability? vulnerability) : ViewModelBase, IPatternedItem
{
    public CoreGameModifierViewModel(string type, string id, string? info, string effect, string param, int value) : this(type switch
    {
        "Reroll" => new LiveEventItemVulnerability(Texts.Get("Core.Modifier.Reroll{Value}.one", value))
        {
            GenericIcon = AssetRepositoryConverters.GetIcon("Icon_FreePerkReRoll"),
        },
        "Perk" => new LiveEventItemVulnerability(Texts.Get("Core.Modifier.Perk{Perk}", PerksConverters.GetPerkName(id)))
        {
            PerkIcon = PerksConverters.GetPerkIcon(id),
            Tooltip = $"{Texts.Title(PerksConverters.GetPerkName(id))}<br>{PerksConverters.GetPerkDescription(id)}",
        },
        _ => VulnerabilityHelpers.GetTowerDescription(type, id, info, effect, param, value),
    })
    { }

    public LiveEventItemVulnerability Vulnerability { get; } = vulnerability ?? new();

    /// <summary>It works against the player.</summary>
    public bool IsNegativeModifier { get; init; }

    public string OverrideTemplate => IsNegativeModifier ? "CoreGameNegativeModifierIconOnly" : "CoreGameModifier";
}
