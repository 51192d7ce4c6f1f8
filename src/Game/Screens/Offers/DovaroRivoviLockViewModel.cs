namespace Drovane.Screens.Offers;

/// <summary>How far the player is from the boutique's back room.</summary>
public sealed class DovaroRivoviLockViewModel
{
    private readonly int _needed = DovaroRivoviHelpers.GetUnlockThreshold();

    public float Progress => _needed < 1 ? 1f : Math.Min(1f, (float)DovaroRivoviHelpers.GetOutfitsOwned() / _needed);

    public string ProgressText => $"{DovaroRivoviHelpers.GetOutfitsOwned().FormatN0()} / {_needed.FormatN0()}";
}
