using Drovane.Model;

namespace Drovane.Services;

/// <summary>Reports how players meet offers, events and the pass. The source is the screen, the instance the very offer.</summary>
public static class FeatureEngagement
{
    public enum Category
    {
        Uncategorized = 0,
        Offer = 1,
        Minigame_Wheel = 2,
        Minigame_Board = 3,
        Minigame_Digging = 4,
        Minigame_KeepsakeCarnival = 5,
        Minigame_CosmicBingo = 6,
        ArenaPvP = 7,
        SpecialEvent = 8,
    }

    public enum Interaction
    {
        View = 0,
        Use = 1,
        Close = 2,
        WatchAd = 3,
        ForceView = 4,
    }

    public static void Send(string source, Interaction interaction, Category category, string? instance,
        CurrencyType currency = CurrencyType.None, long runStartTime = 0) => S.Analytics
        .FeatureEngagement(source, category.ToString().ToSnakeCase(), instance, interaction.ToString().ToSnakeCase(),
            currency, runStartTime)
        .Send();

    /// <summary>Forced is what opened without being asked for.</summary>
    public static void View(string source, Category category, string? instance, bool isForced = false, long runStartTime = 0) =>
        Send(source, isForced ? Interaction.ForceView : Interaction.View, category, instance, runStartTime: runStartTime);

    public static void Use(string source, Category category, string? instance, CurrencyType currency = CurrencyType.None) =>
        Send(source, Interaction.Use, category, instance, currency);

    public static void Close(string source, Category category, string? instance) => Send(source, Interaction.Close, category, instance);

    public static void WatchAd(string source, Category category, string? instance) =>
        Send(source, Interaction.WatchAd, category, instance);
}
