using System.Globalization;
using Newtonsoft.Json;

namespace Drovane.Model.Inventories;

/// <summary>
/// A lasting bonus. Everything about it stands in its id: Boost/owner/type/modifier/percent.
/// The amount says how many times it is owned.
/// </summary>
public sealed class BoostModel : SimpleInventoryItem
{
    public const string TypeCoreGameReward = "CoreGameReward";

    [JsonIgnore] public string Owner => GetPart(1);

    [JsonIgnore] public string Type => GetPart(2);

    [JsonIgnore] public string Modifier => GetPart(3);

    [JsonIgnore] public int Percent => int.TryParse(GetPart(4).Split(':')[0], CultureInfo.InvariantCulture, out var percent) ? percent : 0;

    [JsonIgnore] public string TypeAndModifier => Type + Modifier;

    /// <summary>Elite card: +20% Coins! Whole hundreds read as 2x, 3x.</summary>
    public string GetDescription()
    {
        var item = Modifier switch
        {
            nameof(CurrencyType.Soft) => S.Localization.GetText("Generic.Currency.Soft"),
            "Xp" or "PlayerXp" => S.Localization.GetText("Generic.Currency.PlayerXp"),
            _ => null,
        };
        if (item is null)
            return "";

        var ownerId = S.Localization.TextExist($"Boost.{Owner}") ? $"Boost.{Owner}" : $"Popup.Shop.Name.{Owner}";
        var amount = Percent % 100 == 0 ? $"{Percent / 100 + 1}x {item}!" : $"+{Percent}% {item}!";
        return $"{S.Localization.GetText(ownerId)}: {amount}";
    }

    private string GetPart(int index) => Id.Split('/').ElementAtOrDefault(index) ?? "";
}
