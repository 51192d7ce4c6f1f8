using Drovane.Data;
using Drovane.Model.LiveOps;

namespace Drovane.Screens.Events;

/// <summary>Who stands on the stage for an event: its own "Cast" rows, or else the cast of its category.</summary>
public sealed class LiveEventCast
{
    private const string ConfigPrefix = "LiveEvents.Cast.";

    private static readonly string[] Palettes = ["magic", "ice", "poison", "fire", "void"];

    public LiveEventCast(LiveEventData row)
    {
        var drawings = LiveEventModelDetails.GetDetailsData(row.Id).FindAll(static line => line.Type == "Cast")
            .ConvertAll(static line => line.Detail);
        if (drawings.Count == 0)
            drawings.AddRange(S.GameData.GetConfig(ConfigPrefix + row.Category, S.GameData.GetConfig(ConfigPrefix + "Any", "")).Split(';'));

        var actors = drawings.ConvertAll(static art => new LiveEventActor(art));
        Lead = actors[0];
        Left = actors.ElementAtOrDefault(1);
        Right = actors.ElementAtOrDefault(2);
        Palette = row.ElementalTypeRequired is not ElementalTypes.None and var element ? element.ToString().ToLowerInvariant()
            : Palettes[S.GameData.LiveEvents.IndexOf(row) is > 0 and var place ? place % Palettes.Length : 0];
    }

    public LiveEventActor Lead { get; }

    public LiveEventActor? Left { get; }

    public LiveEventActor? Right { get; }

    /// <summary>Of the backdrop on its ticket: that of the element it asks for, if any.</summary>
    public string Palette { get; }
}

/// <summary>A drawing, and the poses that suit its folder. Things have none.</summary>
public sealed record LiveEventActor(string Art)
{
    public string? Animator => Art.Split('/')[0] switch
    {
        "Bosses" => "LargeRooted",
        "Enemies" => "Rooted",
        "Heroes" => "Hero",
        "Pets" => "ShownPet",
        _ => null,
    };
}
