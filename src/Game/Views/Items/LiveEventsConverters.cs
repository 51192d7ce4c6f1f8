using Drovane.Data;

namespace Drovane.Views;

/// <summary>How events are called and described.</summary>
public static class LiveEventsConverters
{
    [Converter] public static string GetLiveEventName(string id) => Texts.Get("Event.Name." + id);

    [Converter] public static string GetLiveEventName(LiveEventData? row) => row is null ? "" : GetLiveEventName(GetTextId(row));

    [Converter] public static string GetLiveEventDesc(string id) => Texts.Get("Event.Desc." + id);

    /// <summary>With a line on the bonus that it gives, if any.</summary>
    [Converter]
    public static string GetLiveEventDesc(LiveEventData? row)
    {
        if (row is null)
            return "";

        var description = GetLiveEventDesc(GetTextId(row));
        return S.GameData.LiveOps.Find(line => line.Id == "EventBonus" && line.Info == row.Id) is { } bonus
            ? description + "\n" + Texts.Get($"Event.BonusReward.{bonus.Effect}{{Bonus}}", bonus.Value)
            : description;
    }

    public static string GetLiveEventKind(LiveEventData row) =>
        Texts.Find("Event.Kind." + GetTextId(row)) ?? Texts.Find("Event.Kind." + row.Category) ?? "";

    private static string GetTextId(LiveEventData row) => row.TextId == "" ? row.Id : row.TextId;
}

public static class DrovaneLiveEventConverters
{
    /// <summary>Where only the heroes of one element count, the name says so.</summary>
    public static string FinalizeEventName(LiveEventData row, string currentName) =>
        row.BestHeroesNumber == 0 || row.BestHeroesElement == ElementalTypes.None
            ? currentName
            : currentName + Texts.Get("Event.Name.HeroesOnly{Element}", CharactersConverters.GetElementalName(row.BestHeroesElement));
}
