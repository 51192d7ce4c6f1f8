using Drovane.Data;
using Drovane.Model.LiveOps;
using Drovane.Model.Progression;
using Drovane.Model.Run;
using Drovane.Run.Perks;

namespace Drovane.Screens.Shop;

/// <summary>The hero, pet or piece of equipment that a banner features now.</summary>
public sealed class ShopBannerInfo
{
    private const string Paragraph = "<br><br>";

    private readonly EquipmentData? _equipment;

    private ShopBannerInfo(LiveOpsData rule)
    {
        var data = S.GameData;
        BannerItemName = Texts.Get(rule.Param);
        BannerYoutubeUrl = data.GetConfig("Banner.Youtube." + rule.Id, "");
        TierSprite = AssetRepositoryConverters.GetTierIcon(rule.Id);
        Pet = rule.Where.Contains("Pet") ? data.GetPetCharacter(rule.Id) : null;
        Hero = Pet is null ? data.GetCharacter(rule.Id) : null;
        _equipment = data.GetEquipment(rule.Id);
    }

    public string BannerItemName { get; }

    public string BannerYoutubeUrl { get; }

    public Sprite? TierSprite { get; }

    public CharacterData? Hero { get; }

    public PetCharacterData? Pet { get; }

    public string? PetPicture => Pet?.AssetAddress;

    public bool IsEquipment => Hero is null && Pet is null;

    public string Tooltip => $"{Texts.Title(BannerItemName)}<br>" + (
        Hero is not null ? CharactersConverters.GetCharacterDescription(Hero.Id) + DescribePerk(Hero.Perk)
        : Pet is not null ? PetConverters.GetPetDescription(Pet.Id) + DescribePerk(Pet.Perk)
        : _equipment is not null ? Describe(_equipment)
        : "");

    /// <summary>Null for an item that features nothing.</summary>
    public static ShopBannerInfo? Find(ShopItemData row) =>
        LiveOpsHelpers.FindLiveOpsThatCanBeApplied("GachaModifierText", where: row.Box) is { Effect: not "", Param: not "" } rule
            ? new(rule)
            : null;

    public void OnClickOpenBannerYoutube()
    {
        if (Uri.TryCreate(BannerYoutubeUrl, UriKind.Absolute, out var url) && url.Scheme is "http" or "https")
            new LinkOpener().OpenUrl(BannerYoutubeUrl);
    }

    private static string Describe(EquipmentData row)
    {
        var hasSpeed = row is { Type: EquipmentType.Weapon, BaseEffects: [_, StatModifier.ModifierTypes.AttackSpeed, ..] };
        var effects = row.RarityEffects.Select((effect, index) => effect == StatModifier.ModifierTypes.None
            ? null
            : DrovaneStatsCalculator.GetStatName(row.Id, effect, row.RarityEffectTargets.ElementAtOrDefault(index)));
        var lines = effects.Prepend(hasSpeed ? DrovaneStatsCalculator.GetStatName(row, 1) : null)
            .Prepend(EquipmentConverters.GetEquipmentDescription(row.Id)).Where(static line => !string.IsNullOrEmpty(line)).Distinct();
        return string.Join(Paragraph, lines) + string.Concat(row.Perks.Take(2).Select(DescribePerk));
    }

    private static string DescribePerk(string? perk) => !string.IsNullOrEmpty(perk) && PerksConverters.PerkNameExists(perk)
        ? $"{Paragraph}{Texts.Colored("818181", PerksConverters.GetPerkName(perk) + ":")} {PerksConverters.GetPerkDescription(perk)}"
        : "";
}
