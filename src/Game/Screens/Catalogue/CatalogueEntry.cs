using Drovane.Screens.Heroes;

namespace Drovane.Screens.Catalogue;

/// <summary>Anything that the catalogue lists. What only its page on the right needs is read when it is chosen.</summary>
public sealed class CatalogueEntry(string id, string name, Sprite? icon)
{
    public string Id { get; } = id;
    public string Name { get; } = name;
    public Sprite? Icon { get; } = icon;
    public Sprite? LargeIcon => AssetRepositoryConverters.FindLarge(Id);
    public Sprite? Plate { get; init; }
    public Sprite? TierSprite { get; init; }

    /// <summary>The player doesn't have it, or can't get it yet.</summary>
    public bool IsLocked { get; init; }

    /// <summary>It is shown as the machine serves it.</summary>
    public bool IsTrick { get; init; }

    /// <summary>Null for what is not counted.</summary>
    public Func<int>? Owned { get; init; }

    public Func<string?>? Describe { get; init; }
    public Func<IEnumerable<PerkFacts?>>? ListFacts { get; init; }
    public HeroLook? Hero { get; init; }
    public string? PetId { get; init; }
    public bool IsSelected { get; set; }
    public Action<CatalogueEntry>? Picked { get; set; }

    public bool IsThing => Hero is null && PetId is null;
    public bool ShowsIcon => !IsTrick && LargeIcon is null;
    public string AmountText => Owned?.Invoke().FormatN0() ?? "";
    public string Description => field ??= Describe?.Invoke() ?? "";
    public IReadOnlyList<PerkFacts> Facts => field ??= [.. (ListFacts?.Invoke() ?? []).OfType<PerkFacts>()];

    public void OnSelected() => Picked?.Invoke(this);
}
