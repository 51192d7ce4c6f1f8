/*
 * Answers terms about what the player owns and has entered, before Condition tries its own kinds.
 * The switch compares whole names first, then prefixes. Level and star terms go through Compare,
 * which reads the id, sign and limit, and hands a ready test to a lambda that picks the value to
 * be tested. Null lets Condition go on with the term, so it must not be used for a plain no.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using Drovane.Model.Features;

namespace Drovane.Model.Conditions;

/// <summary>Terms about heroes, pets, equipment and castles: ChLvl_Player>10, Unlock_CastleIce.</summary>
public static partial class DrovaneCondition
{
    private const string AnyHero = "any";

    /// <summary>Null for terms of another kind, and for things the player doesn't have.</summary>
    public static bool? EvaluateSingleCondition(string condition)
    {
        var player = S.PlayerModel;
        return condition switch
        {
            "ForceRareFuse" => true,
            "Unlock_DarkCastle" => player.ElementalTowersModel.IsDarkCastleUnlocked,
            "Unlock_EoC" => !player.IsTowerLocked(),
            "Unlock_AnyCastle" => player.ElementalTowersModel.Towers.Values.Any(tower => tower.CurrentFloor > 0),
            _ when condition.StartsWith("Unlock_Castle", StringComparison.Ordinal) => HasEnteredCastle(condition),
            _ when condition.StartsWith("ChStar_", StringComparison.Ordinal) => Compare(condition, "ChStar_", "Characters",
                (id, test) => id.Equals(AnyHero, StringComparison.OrdinalIgnoreCase)
                    ? player.CharactersModel.Items.Exists(hero => test(hero.Stars))
                    : player.CharactersModel.Get(id) is { } owned ? test(owned.Stars) : null),
            _ when condition.StartsWith("ChLvl_", StringComparison.Ordinal) => Compare(condition, "ChLvl_", "Characters",
                (id, test) => player.CharactersModel.Get(id) is { } owned ? test(owned.Level) : null),
            _ when condition.StartsWith("EqLvl_", StringComparison.Ordinal) => Compare(condition, "EqLvl_", "Equipment",
                (id, test) => test(player.EquipmentModel.GetHightestLevelEquimpent(id))),
            _ when condition.StartsWith("PeLvl_", StringComparison.Ordinal) => Compare(condition, "PeLvl_", "Pets",
                (id, test) => player.PetCharactersModel.Get(id) is { } owned ? test(owned.Level) : null),
            _ => null,
        };
    }

    /// <summary>
    /// ChLvl_Player&gt;10 loses its prefix and splits into Player, &gt; and 10; level 11 passes and
    /// level 10 does not. The result is null while the feature is locked, when the rest doesn't fit
    /// the pattern, or when the lambda finds nothing owned.
    /// </summary>
    private static bool? Compare(string condition, string prefix, string feature, Func<string, Func<int, bool>, bool?> evaluate)
    {
        if (!FeatureSwitch.IsUnlocked(feature) || Comparison().Match(condition.Replace(prefix, "")) is not { Success: true } match)
            return null;

        // The pattern lets through digits only, but too many of them overflow and throw; Condition
        // catches that and answers false.
        var limit = int.Parse(match.Groups[3].Value, CultureInfo.InvariantCulture);
        // The pattern allows no sign but < and >, so whatever isn't < is >.
        return evaluate(match.Groups[1].Value, value => match.Groups[2].Value == "<" ? value < limit : value > limit);
    }

    private static bool HasEnteredCastle(string condition)
    {
        // Unlock_CastleIce leaves Ice, which is world 7100. A new castle needs its line here, or
        // its name falls to 0.
        var worldId = condition["Unlock_Castle".Length..] switch
        {
            "Fire" => 7000,
            "Ice" => 7100,
            "Poison" => 7200,
            "Metal" => 7300,
            "Magic" => 7400,
            _ => 0,
        };
        // A tower the player doesn't have gives null, and null > 0 is false. Having the tower
        // isn't enough: its floor must be above 0.
        return S.PlayerModel.ElementalTowersModel.Towers.GetValueOrDefault(worldId)?.CurrentFloor > 0;
    }

    /// <summary>
    /// An equals sign after &lt; or &gt; doesn't fit, so ChLvl_Player&gt;=10 is not read as a
    /// comparison.
    /// </summary>
    [GeneratedRegex(@"(\w+)([<>])([0-9]+)")]
    private static partial Regex Comparison();
}
