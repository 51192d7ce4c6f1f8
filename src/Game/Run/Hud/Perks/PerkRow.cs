using System.Runtime.InteropServices;
using Drovane.Run.Perks;

namespace Drovane.Run.Hud;

/// <summary>The perks of this run in small, the latest ones if there are too many.</summary>
public sealed class PerkRow : Component
{
    private readonly List<(Image Icon, Label Count)> _places = [];
    private List<string>? _shown;

    [Authored("One icon; copied for each perk.", Required = true)] public Image? Icon { get; init; }
    [Authored("Counts those that are left out.", Required = true)] public Label? More { get; init; }
    [Authored("The most icons.")] public int Most { get; init; } = 8;
    [Authored("Those of the other side of an arena match.")] public bool IsEnemyPlayer { get; init; }

    protected override void OnUpdate(float seconds)
    {
        if (Maybe.PlayerModel?.CoreGameModel is { } run && (IsEnemyPlayer ? run.EnemyPlayerPerks : run.Perks) is var perks
            && (_shown is null || !CollectionsMarshal.AsSpan(perks).SequenceEqual(CollectionsMarshal.AsSpan(_shown))))
            Show(perks);
    }

    private void Show(List<string> perks)
    {
        _shown = [.. perks];
        var all = perks.Distinct().Where(id => id != "ArenaXp" && PerksConverters.PerkNameExists(id)).ToList();
        var kinds = all.TakeLast(all.Count > Most ? Most - 1 : Most).ToList();
        (More!.With, More.Visible) = ([all.Count - kinds.Count], all.Count > kinds.Count);
        Icon!.Visible = false;
        while (_places.Count < kinds.Count)
        {
            var copy = Icon.Copy<Image>(Object);
            _places.Add((copy, copy.GetBelow<Label>(inactive: true)!));
        }
        for (var i = 0; i < _places.Count; i++)
        {
            var (icon, count) = _places[i];
            icon.Visible = i < kinds.Count;
            if (i >= kinds.Count)
                continue;

            icon.Sprite = PerksConverters.GetPerkIcon(kinds[i]);
            var held = perks.Count(id => id == kinds[i]);
            (count.Text, count.Visible) = ($"×{held}", held > 1);
        }
    }
}
