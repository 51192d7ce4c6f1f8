using System.Globalization;
using Newtonsoft.Json;

namespace Drovane.Model.Inventories;

/// <summary>
/// A lasting bonus. Everything about it stands in its id: Boost/owner/type/modifier/percent.
/// The amount says how many times it is owned.
/// </summary>
public sealed partial class BoostModel : SimpleInventoryItem
{
    public const string TypeCoreGameReward = "CoreGameReward";

    [JsonIgnore] public string Owner => GetParameter(1);

    [JsonIgnore] public string Type => GetParameter(2);

    [JsonIgnore] public string Modifier => GetParameter(3);

    [JsonIgnore]
    public int Percent => int.TryParse(GetParameter(4).Split(':')[0], NumberStyles.Integer, CultureInfo.InvariantCulture, out var percent)
        ? percent
        : 0;

    [JsonIgnore] public string TypeAndModifier => Type + Modifier;

    private string GetParameter(int index) => Id.Split('/').ElementAtOrDefault(index) ?? "";
}
