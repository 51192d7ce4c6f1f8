using System.Text.RegularExpressions;
using Newtonsoft.Json;

namespace Drovane.Data;

// A text whose id speaks of WorldX or EventX is shared by the achievements of all worlds or events. Which one is meant
// stands in the name of the counter: KillsWorld12, PlayEventChilliNight.
public sealed partial class AchievementData
{
    private const string BossDungeon = "BossDungeon";
    private const string ElementCounter = "KillEnemyElement";

    [JsonIgnore] public string Name => Text("");

    /// <summary>The name with the world, event or element that it is about.</summary>
    public string NameWithExtraData()
    {
        if (!TextId.Contains("EventX") || FindEvent() is not { } id)
            return NameWithWorldOrElement();
        if (S.GameData.GetLiveEvent(id) is { } liveEvent)
            return Text("", GetName(liveEvent));

        return id == BossDungeon ? Text(Value == 1 ? ".one" : ".other") : "";
    }

    /// <summary>The headline, with the name of the world or event.</summary>
    public string TitleWithWorld()
    {
        if (TextId.Contains("WorldX"))
            return FindWorld() is { } world ? Text(".Title", S.Localization.GetText($"Worlds.{world}.Name")) : Name;
        if (!TextId.Contains("EventX") || FindEvent() is not { } id)
            return Name;

        return S.GameData.GetLiveEvent(id) is { } liveEvent ? Text(".Title", GetName(liveEvent)) : "";
    }

    private string NameWithWorldOrElement()
    {
        if (TextId.Contains("WorldX"))
            return FindWorld() is { } world ? Text("", world) : Name;

        return BlackBoard.StartsWith(ElementCounter, StringComparison.Ordinal)
            ? Text("", S.Localization.GetText("Elemental." + BlackBoard[ElementCounter.Length..]))
            : Name;
    }

    private string Text(string ending, params object[] about) => S.Localization.GetText(TextId + ending, [Value, .. about]);

    private int? FindWorld() => WorldInCounter().Match(BlackBoard) is { Success: true } match ? int.Parse(match.Groups[1].ValueSpan) : null;

    private string? FindEvent() => EventInCounter().Match(BlackBoard) is { Success: true } match ? match.Groups[1].Value : null;

    private static string GetName(LiveEventData liveEvent) =>
        S.Localization.GetText("Event.Name." + (liveEvent.TextId == "" ? liveEvent.Id : liveEvent.TextId));

    [GeneratedRegex("World([0-9]+)")]
    private static partial Regex WorldInCounter();

    [GeneratedRegex(@"Event(\D+)")]
    private static partial Regex EventInCounter();
}
