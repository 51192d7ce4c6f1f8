using Drovane.Model.Run;
using Drovane.Run;

namespace Drovane.Screens.Run;

/// <summary>The hero's health as it is, and as it would be after an offer.</summary>
/// <param name="OverHealthConversion">How much of healing beyond the maximum is kept as over-health, in hundredths of a percent.</param>
public sealed record HealthDeal(int Health, int OverHealth, int Maximum, int OverHealthConversion)
{
    public int HealthAfter { get; private init; } = Health;

    public int OverHealthAfter { get; private init; } = OverHealth;

    public int CurrentHealth => Health + OverHealth;

    public int BoostedHealth => HealthAfter + OverHealthAfter;

    public float CurrentHealthRatio => (float)Health / Math.Max(Maximum, 1);

    public float BoostedHealthRatio => (float)HealthAfter / Math.Max(Maximum, 1);

    /// <summary>For the bar.</summary>
    public string Change => BoostedHealth == CurrentHealth ? $"{CurrentHealth}"
        : Texts.Get("Popup.Servant.Health{Now}{After}", CurrentHealth, BoostedHealth);

    public bool CanBoostHealth => CurrentHealth < (OverHealthConversion > 0 ? Maximum * 2 : Maximum);

    public static HealthDeal OfHero() => DrovaneLevelManager.Player?.Health is { } health
        ? new(health.CurrentHealth, health.CurrentOverHealth, health.MaximumHealth, health.OverHealthConversionPercent)
        : new(0, 0, 0, 0);

    public HealthDeal Healed(int amount) => this with
    {
        HealthAfter = Math.Min(Health + amount, Maximum),
        OverHealthAfter = Math.Min(OverHealth + Math.Max(Health + amount - Maximum, 0).ApplyPercentage(OverHealthConversion), Maximum),
    };

    /// <summary>Over-health pays first.</summary>
    public HealthDeal Paying(int amount) => this with
    {
        HealthAfter = Health - Math.Max(amount - OverHealth, 0),
        OverHealthAfter = Math.Max(OverHealth - amount, 0),
    };
}
