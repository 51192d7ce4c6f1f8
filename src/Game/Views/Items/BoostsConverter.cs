using Drovane.Model.Inventories;

namespace Drovane.Views;

/// <summary>How lasting bonuses are called.</summary>
public static class BoostsConverter
{
    public static string GetBoostNameWithMultiplier(string type, string modifier, int percent) =>
        Texts.Get($"Boost.{type}.{modifier}{{Value}}", TextHelpers.IntToString(percent));

    [Converter]
    public static string GetBoostNameWithMultiplier(string boostId)
    {
        var boost = Parse(boostId);
        return GetBoostNameWithMultiplier(boost.Type, boost.Modifier, boost.Percent);
    }

    public static string GetBoostNameWithoutMultiplier(string type, string modifier) => Texts.Get($"Boost.Name.{type}.{modifier}{{Value}}");

    public static string GetBoostToltip(string type, string modifier, int percent) =>
        Texts.Find($"Boost.Tooltip.{type}.{modifier}{{Value}}", TextHelpers.IntToString(percent))
        ?? GetBoostNameWithMultiplier(type, modifier, percent);

    [Converter]
    public static string GetBoostToltip(string boostId)
    {
        var boost = Parse(boostId);
        return GetBoostToltip(boost.Type, boost.Modifier, boost.Percent);
    }

    /// <summary>Coins, gems and experience +10%.</summary>
    public static string GetBoostNameListWithSameMultiplier(IEnumerable<string>? boostIds)
    {
        var boosts = boostIds?.Select(Parse).ToList() ?? [];
        var named = boosts.FindAll(boost => GetShortName(boost) is not null);
        if (named.Count == 0)
            return "";

        var names = named.ConvertAll(GetShortName);
        var list = names.Count == 1 ? names[0] : $"{string.Join(", ", names[..^1])} {Texts.Get("Generic.ListConnector.Last")} {names[^1]}";
        var text = $"{list} +{boosts[^1].Percent}%";
        var isDuringRuns = named.TrueForAll(boost => boost.Type == BoostModel.TypeCoreGameReward);
        return isDuringRuns ? Texts.Get("Boost.ShortTemplate.DuringRuns{Buffs}", text) : text;
    }

    private static string? GetShortName(BoostModel boost) =>
        Texts.Find($"Boost.{boost.Modifier}.Short") ?? Texts.Find("Generic.Currency." + boost.Modifier);

    private static BoostModel Parse(string boostId) => new() { Id = boostId };
}
