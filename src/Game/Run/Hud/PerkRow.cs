using Drovane.Run.Perks;

namespace Drovane.Run.Hud;

/// <summary>The perks of this run in small, the latest ones if there are too many.</summary>
public sealed class PerkRow : Component
{
    private readonly List<Image> _icons = [];
    private int _shown = -1;

    [Authored("One icon; copied for each perk.", Required = true)] public Image? Icon { get; init; }
    [Authored("Counts those that are left out.", Required = true)] public Label? More { get; init; }
    [Authored("The most icons.")] public int Most { get; init; } = 8;

    protected override void OnUpdate(float seconds)
    {
        if (S.PlayerModel?.CoreGameModel is { } run && run.Perks.Count != _shown)
            Show(run.Perks);
    }

    private void Show(List<string> perks)
    {
        _shown = perks.Count;
        var all = perks.Distinct().Where(PerksConverters.PerkNameExists).ToList();
        var kinds = all.TakeLast(all.Count > Most ? Most - 1 : Most).ToList();
        (More!.With, More.Visible) = ([all.Count - kinds.Count], all.Count > kinds.Count);
        Icon!.Visible = false;
        while (_icons.Count < kinds.Count)
            _icons.Add(Icon.Copy<Image>(Object));
        for (var i = 0; i < _icons.Count; i++)
        {
            _icons[i].Visible = i < kinds.Count;
            if (i < kinds.Count)
                _icons[i].Sprite = PerksConverters.GetPerkIcon(kinds[i]);
        }
    }
}
