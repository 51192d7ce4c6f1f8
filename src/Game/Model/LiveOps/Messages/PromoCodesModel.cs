namespace Drovane.Model.LiveOps;

/// <summary>Promo codes the player has used.</summary>
public sealed class PromoCodesModel
{
    public List<string> Received { get; set; } = [];

    public bool HasReceived(string code) => Received.Contains(code);

    public void SetReceived(string code) => Received.Add(code);

    public static bool IsActive(string? startTime, string? duration) => ModelTimeHelpers.IsCurrentTimeInRange(startTime, duration);
}
