namespace Drovane.Screens.Run;

/// <summary>What one reel of the gauntlet has served. It answers to the same bindings as a perk's plate.</summary>
public sealed class GauntletPlate(GauntletServantViewModel offer, int index)
{
    private static readonly string[] Palettes = ["fine", "epic", "legendary"];

    /// <summary>Null while the reel spins.</summary>
    public GauntletServantItemViewModel? Item { get; internal set; }

    public int Number => index + 1;

    public bool IsServed => Item is not null;

    public bool IsChosen => IsServed && offer.WheelsStopped && offer.Chosen == index;

    public string Name => Item?.Name ?? "";

    public string Text => Item?.SlotName ?? "";

    public string Rarity => Palettes[Item?.Rank ?? 0];

    public string? FrameColors => IsChosen ? "reelChosen" : null;

    public IReadOnlyList<int> Pips => [.. Enumerable.Range(0, (Item?.Rank ?? 0) + 1)];

    public void Take() => offer.Take(index);

    public void Choose() => offer.Choose(index);
}
