using Drovane.Model;

namespace Drovane.Data;

/// <summary>
/// Makes everything that a banner stands for: an offer for one pull and one for eleven, the box they open, and the
/// names and icons that go with it.
/// </summary>
internal sealed class BannerOffers(GameData data)
{
    private const string MultiBannerSuffix = "_11";
    private const string HeroTemplate = "BannerSummonHero";
    private const string PetTemplate = "PetsBannerSummonHero";
    private const string EquipmentDrawTemplate = "BannerEquipmentChestDraw3";
    private const string EquipmentTemplate = "BannerEquipment";
    private const string HolidayDrawTemplate = "BannerEquipmentHolidayChestDraw3";

    private static readonly Kind Pet = new("SummonGatePets", "SummonGateDeluxePets", CurrencyType.KeyPet, 600,
        "Feat.Pets&Feat.Shop&Feat.PetPosters");
    private static readonly Kind Hero = new("SummonGate", "SummonGateDeluxe", CurrencyType.KeyHero, 500,
        "Feat.Characters&Feat.Shop&Feat.HeroPosters");
    private static readonly Kind Equipment = new("", "", CurrencyType.KeyCrate, 600, "Feat.Characters&Feat.Shop&Feat.GearPosters");
    private static readonly Kind Plain = new("", "", CurrencyType.None, 500, "Feat.Characters&Feat.Shop");

    // The featured item at three rarities.
    private static readonly (int Rarity, int Weight)[] MainItemChances = [(1, 2), (2, 3), (3, 1)];

    private readonly List<GachaBoxData> _heroRows = data.GetGachaBox(HeroTemplate);
    private readonly List<GachaBoxData> _petRows = data.GetGachaBox(PetTemplate);
    private readonly List<GachaBoxData> _equipmentDrawRows = data.GetGachaBox(EquipmentDrawTemplate);
    private readonly List<GachaBoxData> _equipmentRows = data.GetGachaBox(EquipmentTemplate);
    private readonly string _openAuto = data.GetConfig("Banner.OpenAuto", "16h");

    private sealed record Kind(string Effect, string MultiEffect, CurrencyType Key, int Price, string Condition);

    public void AddAll()
    {
        foreach (var banner in data.Banners)
            Add(banner);
    }

    private void Add(BannerData banner)
    {
        var isMulti = banner.MainItems != "";
        var mainItems = (isMulti ? banner.MainItems : banner.MainItem).Split(';');
        var box = banner.Gacha.Contains("Equipment") && !isMulti ? banner.Id + banner.Gacha : banner.Gacha;
        var kind = FindKind(banner);
        AddShopItems(banner, kind, box, isMulti);
        if (kind == Pet)
            AddFigure(banner, mainItems, isMulti, PetTemplate, "Pet.Name.", "PetShard", "Icon_Pets_" + banner.MainItem, _petRows);
        else if (kind == Hero)
            AddFigure(banner, mainItems, isMulti, banner.Gacha + "Hero", "Character.Name.", "Shard",
                isMulti ? "Icon_Character_S_Tier" : "Icon_Character_" + banner.MainItem, _heroRows);
        else if (kind == Equipment)
            AddEquipment(banner, mainItems, isMulti, box);
    }

    private static Kind FindKind(BannerData banner) => banner.Gacha switch
    {
        var gacha when gacha.Contains("Pet") => Pet,
        var gacha when gacha.Contains("Summon") => Hero,
        var gacha when gacha.Contains("Equipment") => Equipment,
        _ => Plain,
    };

    private void AddShopItems(BannerData banner, Kind kind, string box, bool isMulti)
    {
        var single = CreateShopItem(banner, kind, box, isMulti);
        single.Id = banner.Id;
        single.TextId = banner.TextId;
        single.AvailableCondition = kind.Condition;
        single.OpenVfx = kind.Effect;
        single.NumberPulls = 1;
        single.Price = banner.Price > 0 ? banner.Price : kind.Price;
        single.OpenAuto = _openAuto;
        single.ShowInMainMenu = true;
        single.PityPerPullReward = banner.PityReward;
        single.PityPerPullNumPulls = kind == Hero && isMulti ? 10 : kind == Hero || kind == Pet ? 25 : 50;
        single.AlternateCurrencyAmount = 1;

        var eleven = CreateShopItem(banner, kind, box, isMulti);
        eleven.Id = banner.Id + MultiBannerSuffix;
        eleven.TextId = banner.TextId + MultiBannerSuffix;
        eleven.Parent = banner.Id;
        eleven.AvailableCondition = single.AvailableCondition;
        eleven.OpenVfx = kind.MultiEffect;
        eleven.NumberPulls = 11;
        eleven.Price = single.Price * 10;
        eleven.ShowStrikePrice = true;
        eleven.StrikedPrice = (int)single.Price * eleven.NumberPulls;
        eleven.AlternateCurrencyAmount = 10;

        // Banners with several items lead the shop; the others come just before its last offer.
        data.ShopItems.Insert(isMulti ? 0 : Math.Max(0, data.ShopItems.Count - 1), eleven);
        data.ShopItems.Insert(isMulti ? 0 : data.ShopItems.Count - 1, single);
    }

    private static ShopItemData CreateShopItem(BannerData banner, Kind kind, string box, bool isMulti) => new()
    {
        CardPrefabName = isMulti ? "ShopItemBannerHoliday" : "ShopItemBanner",
        ShopCategoryId = "Banner",
        StartTime = banner.StartDate,
        RepeatAfter = banner.RepeatAfter,
        AvailableDuration = banner.Duration,
        Icon = banner.Icon,
        Box = box,
        CurrencyType = CurrencyType.Hard,
        MainMenuPriority = isMulti ? 1 : 2,
        BgColorSolid = Or(banner.BgColorSolid, "#FFE704"),
        BgColorGradient = Or(banner.BgColorGradient, "#CC6B00"),
        NameColor = Or(banner.NameColor, "#FFED6C"),
        VfxPrefabName = banner.VfxPrefabName,
        BuyButtonLabel = "Shop.Button.Label.Summon{NumPulls}",
        AlternateCurrencyType = kind.Key,
    };

    private void AddFigure(BannerData banner, string[] mainItems, bool isMulti, string replacedItem, string nameKey, string shards,
        string icon,
        List<GachaBoxData> template)
    {
        AddTexts(banner, replacedItem, "Gacha.Banner{Hero}", nameKey, mainItems[0], banner.Gacha);
        AddIcons(banner, icon);
        foreach (var item in mainItems)
            AddBoxRow(banner.Id, $"ShardCharacterWrapper/{shards}{item}", 0, 1);
        foreach (var row in template)
            AddCopy(banner.Id, row, isMulti && template == _heroRows ? 2 : row.Weight);
    }

    private void AddEquipment(BannerData banner, string[] mainItems, bool isMulti, string box)
    {
        var drawBox = banner.Gacha + "ChestDraw3";
        AddTexts(banner, drawBox, "Gacha.Banner{Equipment}", "Equipment.Name.", mainItems[0], box);
        AddIcons(banner, isMulti ? "Ui_icon_equipment_Random_Farming" : banner.MainItem);
        foreach (var item in mainItems)
            foreach (var (rarity, weight) in MainItemChances)
                AddBoxRow(banner.Id, item, rarity, weight, isMulti ? "" : "BannerMainItem");

        if (isMulti)
        {
            foreach (var row in data.GetGachaBox(HolidayDrawTemplate).Where(row => !banner.MainItems.Contains(row.Item)))
                AddCopy(banner.Id, row, row.Weight);
            return;
        }

        foreach (var row in _equipmentDrawRows)
            AddCopy(banner.Id, row, row.Weight);
        // The offers open a copy of the usual box in which the banner's own draw takes the place of the usual one.
        foreach (var row in _equipmentRows)
        {
            var copy = row.ReplaceItem(row.Item == drawBox ? banner.Id : row.Item);
            copy.Id = box;
            copy.GachaOddsInfo = row.GachaOddsInfo;
            data.GachaBoxes.Add(copy);
        }
    }

    private void AddTexts(BannerData banner, string replacedItem, string effect, string nameKey, string mainItem, string box)
    {
        AddLiveOps(banner, new() { Type = "GachaItem", Id = banner.Id, Info = "Replace", Where = replacedItem, Effect = effect,
            Param = nameKey + banner.MainItem });
        AddLiveOps(banner, new() { Type = "GachaModifierText", Id = mainItem, Info = "Replace", Where = box, Effect = banner.ModifierText,
            Param = nameKey + mainItem });
    }

    private void AddIcons(BannerData banner, string icon)
    {
        foreach (var where in new[] { banner.Id, banner.Id + MultiBannerSuffix })
            AddLiveOps(banner, new() { Type = "ShopItemIcon", Id = Or(banner.Icon, icon), Where = where });
    }

    private void AddLiveOps(BannerData banner, LiveOpsData rule)
    {
        rule.StartDate = banner.StartDate;
        rule.RepeatAfter = banner.RepeatAfter;
        rule.Duration = banner.Duration;
        data.LiveOps.Add(rule);
    }

    private void AddBoxRow(string box, string item, int rarity, int weight, string tag = "") =>
        data.GachaBoxes.Add(new() { Id = box, Tag = tag, Item = item, Rarity = rarity, MinAmount = 1, MaxAmount = 1, Weight = weight });

    private void AddCopy(string box, GachaBoxData row, int weight) => data.GachaBoxes.Add(new()
    {
        Id = box,
        Tag = row.Tag,
        Item = row.Item,
        Rarity = row.Rarity,
        MinAmount = row.MinAmount,
        MaxAmount = row.MaxAmount,
        Chance = row.Chance,
        Weight = weight,
    });

    private static string Or(string text, string otherwise) => text != "" ? text : otherwise;
}
