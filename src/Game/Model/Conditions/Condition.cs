/*
 * Decides conditions against the current player, keeping no state of its own. Evaluate splits the
 * text at & and stops at the first term that fails. A term goes to DrovaneCondition, then to
 * EvaluateBaseTerm, then to the achievements, and moves on only while the answer is null. The
 * comparison helpers are shared, and EvaluateObjectProperty uses them for a separate kind of test
 * on any object's property. Both EvaluateSingleCondition and EvaluateObjectProperty log exceptions
 * and turn them into false.
 */
using System.Globalization;

namespace Drovane.Model.Conditions;

/// <summary>
/// Tests the short texts by which game data says who sees what: SpentLast30d>=10&amp;PlayerLvl>5.
/// All terms must hold. A term nobody knows is the id of an achievement, done or not.
/// </summary>
public static class Condition
{
    // The longer first, since some begin with others.
    private static readonly string[] ComparisonOpsLongestFirst = [">=", "<=", "==", "!=", ">", "<", "="];

    // The longer first, since some begin with others.
    private static readonly (string Prefix, Func<PlayerModel, decimal> Value)[] Money =
    [
        ("SpentLast90d", player => player.GetSpentLastXDays(90)),
        ("SpentLast30d", player => player.GetSpentLastXDays(30)),
        ("SpentLast14d", player => player.GetSpentLastXDays(14)),
        ("Spent", player => player.Spent),
        ("MaxPaymentLast90d", player => player.GetMaxPaymentLastXDays(90)),
        ("MaxPaymentLast30d", player => player.GetMaxPaymentLastXDays(30)),
        ("MaxPaymentLast14d", player => player.GetMaxPaymentLastXDays(14)),
    ];

    /// <summary>
    /// The caller chooses what a missing condition means. Spaces around &amp; are trimmed, so "A
    /// &amp; B" tests the same terms as "A&amp;B".
    /// </summary>
    public static bool Evaluate(string? condition, bool trueIfConditionEmpty) => string.IsNullOrEmpty(condition)
        ? trueIfConditionEmpty
        : condition.Split('&', StringSplitOptions.TrimEntries).All(EvaluateSingleCondition);

    public static bool EvaluateSingleCondition(string condition)
    {
        try
        {
            // The ?? passes on null but not false, so a term that was understood and failed never
            // reaches the achievements. A new kind of term must return null for texts that aren't
            // its own.
            return DrovaneCondition.EvaluateSingleCondition(condition) ?? EvaluateBaseTerm(condition) ?? IsAchievementDone(condition);
        }
        catch (Exception error)
        {
            // One bad term makes its whole condition false instead of stopping the caller. A level
            // limit too large for an int ends here, for example.
            S.Log.Error($"Condition error '{condition}' {error.Message}");
            return false;
        }
    }

    /// <summary>Reads what stands after the prefix, such as >=10.</summary>
    public static bool TryParseComparisonOp(string condition, string prefix, out string? op, out int value)
    {
        // Only the prefix's length is used, so the caller must have checked that the condition
        // starts with it.
        var rest = condition[prefix.Length..];
        // For >=10 this finds >= and leaves 10. If > were tried first, =10 would be left, which is
        // no number.
        var found = Array.Find(ComparisonOpsLongestFirst, one => rest.StartsWith(one, StringComparison.Ordinal));
        value = 0;
        // A single = becomes ==, the only spelling of equality the compare methods know. The
        // operator is set even when the number after it can't be read, so callers must look at the
        // return value first.
        op = found == "=" ? "==" : found;
        // The limit must be a whole number within int: 10 is read, 9.99 is not.
        return found is not null && int.TryParse(rest[found.Length..], NumberStyles.Integer, CultureInfo.InvariantCulture, out value);
    }

    public static bool CompareDecimals(decimal v1, string? op, decimal v2)
    {
        switch (op)
        {
            case "==": return v1 == v2;
            case "!=": return v1 != v2;
            case "<": return v1 < v2;
            case ">": return v1 > v2;
            case "<=": return v1 <= v2;
            case ">=": return v1 >= v2;
            default:
                S.Log.Warning($"Invalid numeric operator {op}");
                return false;
        }
    }

    /// <summary>Capitals don't count.</summary>
    public static bool CompareStrings(string? v1, string? op, string? v2)
    {
        // Text can only be equal or unequal; an order such as > ends in the warning and gives
        // false.
        switch (op)
        {
            case "==": return string.Equals(v1, v2, StringComparison.InvariantCultureIgnoreCase);
            case "!=": return !string.Equals(v1, v2, StringComparison.InvariantCultureIgnoreCase);
            default:
                S.Log.Warning($"Invalid string operator {op}");
                return false;
        }
    }

    /// <summary>Numbers are compared as numbers, everything else as text.</summary>
    public static bool CompareGenericObjects(object v1, string? op, object v2)
    {
        // The type of v1 alone decides how both are compared. With the number 5 on the left, "5.0"
        // is equal, because both become decimals; with the text "5" it is not. A right side that
        // is no number then throws, which EvaluateObjectProperty catches.
        var left = Convert.ToString(v1, CultureInfo.InvariantCulture);
        var right = Convert.ToString(v2, CultureInfo.InvariantCulture);
        return ReflectionHelpers.IsNumericType(v1)
            ? CompareDecimals(decimal.Parse(left!, CultureInfo.InvariantCulture), op, decimal.Parse(right!, CultureInfo.InvariantCulture))
            : CompareStrings(left, op, right);
    }

    /// <summary>Compares a property found by its path with a value written as text. False when that makes no sense.</summary>
    public static bool EvaluateObjectProperty(object obj, string? propertyName, string? op, string? againstValueString)
    {
        if (string.IsNullOrEmpty(propertyName) || string.IsNullOrEmpty(againstValueString))
            return false;

        try
        {
            var (owner, property) = ReflectionHelpers.GetPropertyAndValueByPath(obj, propertyName);
            if (owner is not null && property is null)
                S.Log.Warning($"Property {propertyName} returned object of type {owner.GetType()} without property info");
            // A property whose value is null gives false under every operator, even !=.
            return property?.GetValue(owner) is { } value && CompareGenericObjects(value, op, againstValueString);
        }
        catch (Exception error)
        {
            S.Log.Error($"Condition: {propertyName} {op} {againstValueString} can't be tested: {error}");
            return false;
        }
    }

    // Null for a term of another kind, and for a comparison that can't be read.
    private static bool? EvaluateBaseTerm(string term)
    {
        var player = S.PlayerModel;
        if (term.StartsWith("Bb.", StringComparison.Ordinal))
            return player.BlackboardModel.IsToggleOn(term.Replace("Bb.", ""));

        // The first prefix that fits settles the term. If its comparison can't be read, the result
        // is null and the whole term is next looked up as an achievement id.
        foreach (var (prefix, value) in Money)
            if (term.StartsWith(prefix, StringComparison.Ordinal))
                return TryParseComparisonOp(term, prefix, out var op, out var amount) ? CompareDecimals(value(player), op, amount) : null;

        if (term.StartsWith("Feat.", StringComparison.Ordinal))
            return Features.FeatureSwitch.IsUnlocked(term.Replace("Feat.", ""));
        // The underscore keeps BoughtAll_ terms from matching here. An item the shop model doesn't
        // have counts as not bought, so the answer is false and not null.
        if (AfterPrefix(term, "Bought_") is { } bought)
            return player.ShopModel.ShopItemModels.Get(bought) is { NumberTimesBoughtLifeTime: > 0 };
        // True once fewer than one is left to buy.
        if (AfterPrefix(term, "BoughtAll_") is { } boughtAll)
            return player.ShopModel.ShopItemModels.Get(boughtAll) is { NumberAvailableToPurchase: < 1 };
        // Player level takes only > and <. PlayerLvl>5 holds from level 6, while PlayerLvl>=6
        // gives null and goes on to the achievements.
        return AfterPrefix(term, "PlayerLvl") is not null && TryParseComparisonOp(term, "PlayerLvl", out var sign, out var level)
            && sign is ">" or "<" ? CompareDecimals(player.PlayerLevelModel.Level, sign, level) : null;
    }

    private static string? AfterPrefix(string term, string prefix) =>
        term.StartsWith(prefix, StringComparison.Ordinal) ? term[prefix.Length..] : null;

    private static bool IsAchievementDone(string id)
    {
        var achievements = S.PlayerModel.AchievementManagerModel;
        // An id without achievement data is false before its state is asked for. Just completed,
        // completed and collected all count as done.
        return achievements.GetAchievementData(id) is not null && (achievements.IsAchievementJustCompleted(id)
            || achievements.IsAchievementCompleted(id) || achievements.IsAchievementCollected(id));
    }
}
