using Drovane.Data;
using Drovane.Run.Perks;
using Drovane.Screens.Heroes;

namespace Drovane.Screens.Run;

/// <summary>One perk wherever perks are listed, with a tooltip. Without an id it stands for one that is still to be drawn.</summary>
public sealed class PerkItemViewModel : ViewModelBase, IPatternedItem, IDisposable
{
    public PerkItemViewModel() => Set(null);

    public PerkItemViewModel(string? perkId, bool isPetPerk = false) => Set(perkId, isPetPerk);

    /// <summary>The hero's skill, listed among the perks.</summary>
    public PerkItemViewModel(SkillTreeData skill)
    {
        var node = new SkillTreeItemViewModel(null, skill);
        Icon = node.Icon;
        Name = node.SkillTreeName;
        About = node.Description ?? "";
        Tooltip = $"{Texts.Title(node.SkillTreeName)}<br>{node.Description}";
    }

    public string? PerkId { get; private set; }

    public Sprite? Icon { get; private set; }

    public string Name { get; private set; } = "";

    /// <summary>What it does, as short as it can be said.</summary>
    public string About { get; private set; } = "";

    public string? Tooltip { get; private set; }

    public bool ShowRandom { get; private set; }

    public bool Unlocked { get; set; }

    /// <summary>A burden of the run.</summary>
    public bool IsNegativePerkModifier { get; set; }

    public bool IsHeroPerk { get; set; }

    public bool IsSuperHeroPerk { get; set; }

    public Color UnlockedColor => Unlocked ? Color.White : new Color(0.5f, 0.5f, 0.5f);

    public string OverrideTemplate =>
        IsNegativePerkModifier ? "PerkItemWithModifier"
        : IsHeroPerk ? "PerkItemWithHeroPerk"
        : IsSuperHeroPerk ? "PerkItemWithHeroSuperPerk"
        : "PerkItem";

    public void Set(string? perkId, bool isPetPerk = false)
    {
        PerkId = perkId;
        ShowRandom = perkId is null;
        Icon = null;
        Name = About = "";
        if (perkId is null)
            return;

        Icon = PerksConverters.GetPerkIcon(perkId);
        Name = PerksConverters.GetPerkName(perkId);
        About = isPetPerk ? PerksConverters.GetPetPerkDescription(perkId) : PerksConverters.GetPerkDescription(perkId);
        Tooltip = Texts.Title(Name) + "<br>"
            + (isPetPerk ? PerksConverters.GetPetPerkDescription(perkId)
            : PerksConverters.GetPerkTooltipDescription(perkId) + DescribeRequirements(perkId));
    }

    public void Dispose() => Icon = null;

    private static string DescribeRequirements(string perkId)
    {
        if (S.GameData.GetPerk(perkId) is not { Type: not "Hero perk" } row)
            return "";

        var needed = string.Join(", ", row.Dependencies.Where(static id => !string.IsNullOrEmpty(id)).Select(PerksConverters.GetPerkName));
        return needed == "" ? ""
            : Texts.Colored(GameConfig.TooltipSecondaryColor, $"<br><br>{Texts.Get("Popup.SkillTree.Requires")}: {needed}");
    }
}
