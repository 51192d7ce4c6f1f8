namespace Drovane.Screens.Shop;

/// <summary>On the card of a banner with several prizes: shows them in turns.</summary>
public sealed class ShopHolidayBanner : Component
{
    private const float RestSeconds = 1f;
    private const float FadeSeconds = 0.5f;
    private const int PercentStep = 5;

    private List<Sprite?> _icons = [];
    private float _seconds;

    [Authored("Shows the prize that leaves.", Required = true)] public Image? RewardImage1 { get; init; }

    [Authored("Shows the one that comes.", Required = true)] public Image? RewardImage2 { get; init; }

    [Authored("Names the prizes.")] public Label? ItemTitleLabel { get; init; }

    [Authored("Says how much likelier they are.")] public Label? ItemSubtitleLabel { get; init; }

    [Authored("The id of the banner.")]
    public string? BannerId
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            Init();
        }
    }

    /// <summary>How much likelier the prizes are than one more row of the box would be, in steps of five percent.</summary>
    public static int GetBonusPercent(int mainItems, int rows, int totalWeight, int percentOverride)
    {
        var usual = rows >= mainItems ? 1f / (rows - mainItems + 1) : 0f;
        var share = totalWeight == 0 ? 0f : (float)mainItems / totalWeight;
        var percent = percentOverride != 0 ? percentOverride : usual == 0f ? 0f : (share - usual) / usual * 100f;
        return (int)MathF.Round(percent / PercentStep, MidpointRounding.ToEven) * PercentStep;
    }

    protected override void OnUpdate(float seconds)
    {
        if (_icons.Count == 0)
            return;

        _seconds += seconds;
        var turn = (int)(_seconds / (RestSeconds + FadeSeconds));
        var fade = Math.Max(0f, _seconds % (RestSeconds + FadeSeconds) - RestSeconds) / FadeSeconds;
        RewardImage1!.Sprite = _icons[turn % _icons.Count];
        RewardImage1.Alpha = 1f - fade;
        RewardImage2!.Sprite = _icons[(turn + 1) % _icons.Count];
        RewardImage2.Alpha = fade;
    }

    private void Init()
    {
        (_icons, _seconds) = ([], 0f);
        var data = S.GameData;
        if (data.Banners.Find(row => row.Id == BannerId) is not { MainItems: not "" } banner)
            return;

        var ids = banner.MainItems.Split(';');
        var (kind, tier) = banner.Gacha.Contains("Pet") ? ("Pet", data.GetPetCharacter(ids[^1])?.Tier)
            : banner.Gacha.Contains("Summon") ? ("Hero", data.GetCharacter(ids[^1])?.Tier)
            : ("Equipment", data.GetEquipment(ids[^1])?.Tier);
        _icons = [.. ids.Select(id => AssetRepositoryConverters.GetIcon(
            kind == "Pet" ? data.GetPetCharacter(id)?.AssetAddress : kind == "Hero" ? data.GetCharacter(id)?.AssetAddress : id))];

        var prefix = $"Popup.BannerHoliday.{kind}.{tier}";
        var box = kind == "Hero" ? data.GetGachaBox(banner.Id) : [];
        var percent = GetBonusPercent(ids.Length, box.Count, box.Sum(static row => row.Weight),
            data.GetConfig(prefix + ".PercentOverride", 0));
        ItemTitleLabel?.Text = Texts.Find(prefix + ".Title");
        ItemSubtitleLabel?.Text = Texts.Find(prefix + ".Subtitle", percent) ?? Texts.Get("Gacha.Banner{Equipment}");
    }
}
