using Drovane.Data;
using Drovane.Run.Perks;

namespace Drovane.Screens.Catalogue;

/// <summary>One perk of the catalogue.</summary>
public sealed class CataloguePerk(PerksData row, CataloguePerksViewModel catalogue)
{
    public string Icon { get; } = "Perk" + row.Id;

    public string Name { get; } = PerksConverters.GetPerkName(row.Id);

    public string Description => PerksConverters.GetPerkDescription(row.Id);

    public bool IsSelected => catalogue.Selected == this;

    /// <summary>Not served yet: the player has to come further.</summary>
    public bool IsLocked => row.UnlockedAtWorld > S.PlayerModel.GetLastStoryWorldUnlockedId();

    public int World => row.UnlockedAtWorld;

    /// <summary>How often it can be taken in one run.</summary>
    public int Copies => row.MaxAmount;

    /// <summary>The perks that must be taken before it.</summary>
    public string Requires => string.Join(", ", row.Dependencies.Select(PerksConverters.GetPerkName));

    public void Select() => catalogue.Select(this);
}
