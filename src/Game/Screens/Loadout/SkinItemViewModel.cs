using Drovane.Data;
using Drovane.Model.Progression;
using Drovane.Screens.Heroes;

namespace Drovane.Screens.Loadout;

/// <summary>A skin on a certain wearer. Without a row it is the wearer's usual look.</summary>
public sealed class SkinItemViewModel(SkinData? skinData, string owner) : ViewModelBase
{
    private static readonly string[] RarityPalettes = ["fine", "rare", "epic", "legendary"];

    public SkinData? SkinData { get; } = skinData;
    public string Owner { get; } = owner;
    public SkinType SkinType { get; } = SkinsModel.GetSkinType(owner);
    public bool Selected { get; set; }
    public Action<SkinItemViewModel>? Picked { get; set; }

    public string? Id => SkinData?.Id;
    public string Name => Id is null ? Texts.Get("Skin.Name.None") : EquipmentConverters.GetSkinName(Owner, Id);
    public string MarkerId => Id ?? "";
    public string Palette => SkinData is null ? "common" : RarityPalettes[Math.Clamp(SkinData.Rarity, 0, RarityPalettes.Length - 1)];
    public Sprite? HeroArt => SkinType == SkinType.Character ? new HeroLook(Owner, Id).Art : null;
    public Sprite? WeaponArt => SkinType == SkinType.Weapon ? WeaponCustomize.GetSprite(Owner, Id) : null;
    public Sprite? Sprite => HeroArt ?? WeaponArt;

    public bool Owned => Skins.OwnSkin(Owner, Id);
    public bool IsWorn => Skins.SkinWorn(Owner, Id);
    public bool CanUnlock => Id is not null && HasOwnerUnlocked && Skins.CanUnlock(Owner, Id);
    public bool CanBuy => !Owned && !CanUnlock && HasOwnerUnlocked && Price >= 0;
    public string FramePalette => Owned ? "" : "giltOff";

    /// <summary>For the shards still missing. Below 0: not for sale.</summary>
    public int Price => Id is null ? -1 : Skins.GetSkinBuyCost(Owner, Id);

    public bool HasOwnerUnlocked => SkinType == SkinType.Character
        ? S.PlayerModel.CharactersModel.HasUnlocked(Owner)
        : Owner == WeaponCustomize.GetLocalPlayerEquippedWeaponId()
            || S.PlayerModel.EquipmentModel.EquipmentItems.Any(item => item.Id == Owner);

    public string? ShardsText => Owned ? null : $"{Skins.GetShardsOwned(Owner, Id!)} / {SkinsModel.GetShardsNeeded(Owner, Id!)}";
    public float ShardsProgress =>
        Owned ? 1f : PortraitViewModel.Share(Skins.GetShardsOwned(Owner, Id!), SkinsModel.GetShardsNeeded(Owner, Id!));
    public string BoostsDescription => Id is null ? "" : DescribeBoosts(Id, Owner);
    public string? WhyOwnerLocked => HasOwnerUnlocked ? null : Texts.Get($"Skin.Unlock.{SkinType}");
    public string? WhereToFindDescription => Owned || CanUnlock ? null : GetWhereToFind() ?? WhyOwnerLocked;

    private static SkinsModel Skins => S.PlayerModel.SkinsModel;

    public static string DescribeBoosts(string skin, string owner)
    {
        (string TextId, int Bonus, string Unit)[] lines =
        [
            ("Generic.Currency.PlayerXp", SkinsModel.GetWardrobeBonus(skin, owner, SkinBoostType.PlayerXp), "%"),
            ("Popup.Equipment.Attack", SkinsModel.GetWardrobeBonus(skin, owner, SkinBoostType.Attack), ""),
            ("Popup.Equipment.HP", SkinsModel.GetWardrobeBonus(skin, owner, SkinBoostType.Health), ""),
        ];
        return string.Join(", ", lines.Where(static line => line.Bonus > 0)
            .Select(static line => $"{Texts.Get(line.TextId)}\u00a0+{line.Bonus}{line.Unit}"));
    }

    public void OnClick() => Picked?.Invoke(this);

    private string? GetWhereToFind() => SkinData switch
    {
        null or { WhereInfo: "NormalSkins" } => null,
        { Where: "Bp" } => Texts.Get("Popup.Characters.NotAvailable.BP{Season}", SkinData.WhereInfo),
        { Where: "Offer" } => ShopConverters.GetShopName(SkinData.WhereInfo),
        { Where: "Elemental" or "Loot" } => Texts.Get("Skin.Where.World{Name}", Texts.Get($"Worlds.{SkinData.WhereInfo}.Name")),
        { Where: "Tower" } => $"{Texts.Get("Skin.Tooltip.Where.Tower")}: {SkinData.WhereInfo}",
        _ => Texts.Find("Skin.Where." + SkinData.Where),
    };
}
