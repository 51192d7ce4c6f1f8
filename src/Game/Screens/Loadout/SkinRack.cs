using Drovane.Data;
using Drovane.Model.Progression;

namespace Drovane.Screens.Loadout;

/// <summary>The skins of one hero or one weapon, and the arrows that lead to the other wearers.</summary>
public sealed class SkinRack : ViewModelBase
{
    private readonly SkinsViewModel _screen;
    private readonly SkinType _type;
    private readonly List<string> _wearers;

    /// <summary>Leaves out wearers that have nothing to put on, except the first shown.</summary>
    public SkinRack(SkinsViewModel screen, SkinType type, IEnumerable<string> wearers, string wearerId)
    {
        _screen = screen;
        _type = type;
        _wearers = [.. wearers.Where(id => id == wearerId || GetSkins(type, id).Any())];
        Change(wearerId);
    }

    public string WearerId { get; private set; } = "";
    public IReadOnlyList<SkinItemViewModel> Skins { get; private set; } = [];

    /// <summary>The one that is tried on.</summary>
    public SkinItemViewModel Previewed { get; set; } = null!;

    public string Name =>
        _type == SkinType.Character ? CharactersConverters.GetCharacterName(WearerId) : EquipmentConverters.GetEquipmentName(WearerId);

    /// <summary>The wearer's own rows come before those for everybody. Some are only on show for a time.</summary>
    public static IEnumerable<SkinData> GetSkins(SkinType skinType, string ownerId) => S.GameData.Skins
        .Where(row => row.Type == skinType && (row.Owner == ownerId || string.IsNullOrEmpty(row.Owner)) && IsOnShow(row))
        .OrderBy(static row => string.IsNullOrEmpty(row.Owner))
        .DistinctBy(static row => row.Id);

    public void OnClickLeft() => Turn(_wearers.Count - 1);

    public void OnClickRight() => Turn(1);

    private static bool IsOnShow(SkinData row) => (row.Start, row.Duration) switch
    {
        ("", "") => true,
        ("", _) or (_, "") => false,
        _ => ModelTimeHelpers.IsCurrentTimeInRange(row.Start, row.Duration),
    };

    private void Turn(int step)
    {
        _screen.SaveSkinForGuild();
        Change(_wearers[(_wearers.IndexOf(WearerId) + step) % _wearers.Count]);
        _screen.Show(Previewed);
    }

    private void Change(string wearerId)
    {
        WearerId = wearerId;
        Skins = [.. GetSkins(_type, wearerId).Prepend(null)
            .Select(row => new SkinItemViewModel(row, wearerId) { Picked = _screen.SkinClicked })
            .OrderByDescending(static skin => skin.Owned).ThenByDescending(static skin => skin.CanUnlock)];
        Previewed = Skins.FirstOrDefault(static skin => skin.IsWorn) ?? Skins[0];
    }
}
