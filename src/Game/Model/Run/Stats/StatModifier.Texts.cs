namespace Drovane.Model.Run;

// What players read about a modifier. Percentages are shown in whole percent with up to two decimals.
public sealed partial class StatModifier
{
    /// <summary>The statistic, with a name of its own against one kind of target if there is one.</summary>
    public static string GetStatName(ModifierTypes modifierType, TargetTypes targetType = TargetTypes.None)
    {
        var name = $"Stat.{modifierType}";
        if (targetType is not (TargetTypes.None or TargetTypes.All)
            && S.Localization.GetTextWithDefaultValue($"{name}.{targetType}", "") is { Length: > 0 } againstTarget)
            return againstTarget;

        return S.Localization.GetText(name);
    }

    /// <summary>Health +12 or Damage +25.5%.</summary>
    public string GetDescription() => GetStatDescription(ModifierType, Value, OperationType, TargetType);

    public static string GetStatDescription(ModifierTypes modifierType, int value, OperationTypes operationType, TargetTypes targetType,
        string? forceStatName = null)
    {
        var name = forceStatName ?? GetStatName(modifierType, targetType);
        return value == 0 ? name : operationType switch
        {
            OperationTypes.Percent => $"{name} {value / 100f:+0.##;-0.##;0}%",
            _ => $"{name} {value:+#;-#;0}",
        };
    }

    /// <summary>A sentence: Takes 5% less damage from bosses.</summary>
    /// <param name="isAllHeroes">It counts for every hero of the player.</param>
    public string GetLongDescription(bool isAllHeroes = false) =>
        GetStatLongDescription(ModifierType, Value, OperationType, TargetType, isAllHeroes);

    public static string GetStatLongDescription(ModifierTypes modifierType, int value, OperationTypes operationType, TargetTypes targetType,
        bool isAllHeroes = false)
    {
        var amount = Math.Abs(value);
        return S.Localization.GetText($"StatL.{modifierType}{targetType}{(isAllHeroes ? "Shared" : "")}",
            operationType == OperationTypes.Percent ? $"{amount / 100f}%" : $"{amount}");
    }

    /// <summary>The amount alone, always with a plus.</summary>
    public static string GetStatFormattedValue(int value, OperationTypes operationType)
    {
        var amount = Math.Abs(value);
        return operationType == OperationTypes.Percent ? $"{amount / 100f:+0.##;-0.##;0}%" : $"{amount:+#;-#;0}";
    }
}
