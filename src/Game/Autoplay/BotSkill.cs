namespace Drovane.Autoplay;

/// <summary>How well a bot plays.</summary>
/// <param name="GlanceSeconds">Between two looks at what comes. In between it trusts that everything goes on as it was.</param>
/// <param name="Attention">The chance that it notices a danger in one look.</param>
/// <param name="Blur">By how many units it may misjudge a place.</param>
/// <param name="Taste">The chance that it takes the strongest plate rather than any.</param>
public sealed record BotSkill(float GlanceSeconds, float Attention, float Blur, float Taste)
{
    /// <summary>Knows the staff.</summary>
    public static readonly BotSkill Quick = new(0.2f, 0.9f, 0.15f, 1f);

    /// <summary>Reads the warnings, most of them.</summary>
    public static readonly BotSkill Sensible = new(0.35f, 0.7f, 0.35f, 0.7f);

    /// <summary>The first evening.</summary>
    public static readonly BotSkill New = new(0.45f, 0.5f, 0.5f, 0f);
}
