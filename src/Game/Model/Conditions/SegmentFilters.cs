using System.Text;

namespace Drovane.Model.Conditions;

/// <summary>Tests many conditions at once and names the results, for reports.</summary>
public static class SegmentFilters
{
    private static readonly (string Operator, string Word)[] Words =
        [(">=", " gte "), ("<=", " lte "), ("!=", " ne "), ("==", " eq "), (">", " gt "), ("<", " lt "), ("=", " eq ")];

    /// <summary>Every term of the conditions by its name. Terms of the same name share the first one's result.</summary>
    public static Dictionary<string, bool> Build(IEnumerable<string?> conditions)
    {
        var results = new Dictionary<string, bool>();
        foreach (var condition in conditions)
            foreach (var term in condition?.Split('&', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries) ?? [])
            {
                var id = SanitizeId(term);
                if (!results.ContainsKey(id))
                    results[id] = Condition.EvaluateSingleCondition(term);
            }

        return results;
    }

    /// <summary>SpentLast30d>=10 becomes spentlast30d_gte_10.</summary>
    public static string SanitizeId(string condition)
    {
        var id = new StringBuilder();
        foreach (var letter in ExpandOperators(condition).ToLowerInvariant())
            if (char.IsLetterOrDigit(letter))
                id.Append(letter);
            else if (id.Length > 0 && id[^1] != '_')
                id.Append('_');
        return id.ToString().TrimEnd('_');
    }

    public static string ExpandOperators(string condition)
    {
        foreach (var (op, word) in Words)
            condition = condition.Replace(op, word);
        return condition;
    }
}
