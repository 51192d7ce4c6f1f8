using Drovane.Run.Perks;

namespace Drovane.Screens.Run;

/// <summary>One of the plates on offer. Empty while its reel spins.</summary>
public sealed class PerkPlate(PerkSlotMachineViewModelBase offer, int index)
{
    private const string Rarities = "ABCDE";

    private static readonly string[] Palettes = ["common", "fine", "rare", "epic", "legendary"];

    /// <summary>Null while the reel spins.</summary>
    public string? PerkId
    {
        get;
        internal set
        {
            field = value;
            Text = value is null ? "" : PerksConverters.GetOfferedPerkDescription(value);
        }
    }

    public int Number => index + 1;

    public bool IsServed => PerkId is not null;

    public bool IsChosen => IsServed && offer.WheelsStopped && offer.Chosen == index;

    public string Name => PerksConverters.GetPerkName(PerkId);

    /// <summary>It stays when the plate is taken.</summary>
    public string Text { get; private set; } = "";

    /// <summary>The colours of how rarely it is served. Heroes' own tricks are the rarest.</summary>
    public string Rarity => GetRarity(PerkId);

    /// <summary>The chosen one shines.</summary>
    public string? FrameColors => IsChosen ? "reelChosen" : null;

    /// <summary>One for each step of rarity.</summary>
    public IReadOnlyList<int> Pips => Enumerable.Range(0, GetClass(PerkId) + 1).ToArray();

    public static string GetRarity(string? perkId) => Palettes[GetClass(perkId)];

    public void Take() => offer.Take(index);

    /// <summary>Looks at it, without taking it yet.</summary>
    public void Choose() => offer.Choose(index);

    private static int GetClass(string? perkId) => S.GameData.GetPerk(perkId) is not { } row ? 0
        : row.Type == "Hero perk" ? Palettes.Length - 1
        : Math.Max(0, Rarities.IndexOf(row.Bucket, StringComparison.Ordinal));
}
