/*
 * Tests what MergeLiveOpsGameData does to a GameData: it adds rows from the overlay's JSON, gives
 * offers their start time, and turns banners into shop items and boxes. The last two happen even
 * for an empty overlay, so those tests merge "{}" just to set them off. TestPlayer supplies the
 * clock that decides which times are open.
 */
using Drovane.Data;
using Drovane.GameTests.Model;

namespace Drovane.GameTests.Data;

public sealed class LiveOpsOverlayTests : IDisposable
{
    private readonly TestPlayer _player = new();     // noon of 1 January 2026

    public void Dispose() => _player.Dispose();

    [Fact]
    public void Rows_come_behind_those_that_are_there_and_only_once()
    {
        // The overlay's Trunk is added behind the first one and does not replace it, so a lookup
        // by id still finds the price of 60. The second merge adds nothing, and null rows and null
        // lists are passed over.
        var data = new GameData { ShopItems = [new() { Id = "Trunk", Price = 60 }] };
        for (var i = 0; i < 2; i++)
            data.MergeLiveOpsGameData("""{"ShopItems":[null,{"Id":"Trunk","P":50},{"Id":"Cupboard"}],"LeagueCycles":null}""");
        Assert.Equal(["Trunk", "Trunk", "Cupboard"], data.ShopItems.Select(item => item.Id));
        Assert.Equal(60, data.GetShopItem("Trunk")!.Price);
    }

    /// <summary>
    /// At noon on 1 January, one day from that midnight is still running, while one day from 30
    /// December ended on the 31st. Without a duration no time is open.
    /// </summary>
    [Theory]
    [InlineData("2026-01-01T00:00:00Z", "1d", "2026-01-01T00:00:00Z")]
    [InlineData("2025-12-30T00:00:00Z", "1d", "")]
    [InlineData("2026-01-01T00:00:00Z", "", "")]
    public void An_offer_takes_the_time_that_is_open_now(string start, string duration, string expected)
    {
        var data = new GameData
        {
            ShopItems = [new() { Id = "Trunk" }],
            LiveOps = [new() { Type = "ShopItemTime", Where = "Trunk", StartDate = start, Duration = duration }],
        };
        data.MergeLiveOpsGameData("{}");
        Assert.Equal(expected, data.ShopItems[0].StartTime);
    }

    [Fact]
    public void A_banner_with_several_heroes_leads_the_shop()
    {
        var data = Shop(new() { Id = "Duo", Gacha = "Summon", MainItems = "Coal;Heat" },
            new GachaBoxData { Id = "BannerSummonHero", Item = "Soft", Weight = 7 });
        // A hero banner makes two items and puts them before everything else.
        Assert.Equal(["Duo", "Duo_11", "First", "Last"], data.ShopItems.Select(item => item.Id));
        Assert.Equal((10, "Summon", 500m), (data.ShopItems[0].PityPerPullNumPulls, data.ShopItems[0].Box, data.ShopItems[0].Price));
        // Each hero gets a row of weight 1. The Soft row comes from BannerSummonHero, but with
        // weight 2 in place of its own 7.
        Assert.Equal(
            [("ShardCharacterWrapper/ShardCoal", 1), ("ShardCharacterWrapper/ShardHeat", 1), ("Soft", 2)],
            data.GetGachaBox("Duo").Select(row => (row.Item, row.Weight)));
        Assert.Equal(["Duo", "Duo_11"], data.LiveOps.Where(rule => rule.Id == "Icon_Character_S_Tier").Select(rule => rule.Where));
    }

    [Fact]
    public void An_equipment_banner_opens_its_own_draw_inside_the_usual_box()
    {
        var data = Shop(new() { Id = "Gun", Gacha = "BannerEquipment", MainItem = "WeaponRifle" },
            new GachaBoxData { Id = "BannerEquipment", Item = "BannerEquipmentChestDraw3", MinAmount = 3, GachaOddsInfo = "odds" },
            new GachaBoxData { Id = "BannerEquipmentChestDraw3", Item = "ArmorBasic", Weight = 4 });
        // Unlike a hero banner, this one goes in behind the first item, with the Gun_11 item ahead
        // of Gun.
        Assert.Equal(["First", "Gun_11", "Gun", "Last"], data.ShopItems.Select(item => item.Id));
        // The item's box is a copy of the BannerEquipment row that opens Gun instead of the usual
        // draw, and keeps its amount and odds text. Gun in turn holds the weapon in three
        // rarities, followed by the rows of the usual draw.
        var box = Assert.Single(data.GetGachaBox(data.GetShopItem("Gun")!.Box));
        Assert.Equal(("Gun", 3, "odds"), (box.Item, box.MinAmount, box.GachaOddsInfo));
        Assert.Equal(
            [("WeaponRifle", 1, 2), ("WeaponRifle", 2, 3), ("WeaponRifle", 3, 1), ("ArmorBasic", 0, 4)],
            data.GetGachaBox("Gun").Select(row => (row.Item, row.Rarity, row.Weight)));
    }

    /// <summary>
    /// First and Last mark the places in the shop, so that a test can see where the banner's items
    /// were put.
    /// </summary>
    private static GameData Shop(BannerData banner, params GachaBoxData[] boxes)
    {
        var data = new GameData { Banners = [banner], GachaBoxes = [.. boxes],
            ShopItems = [new() { Id = "First" }, new() { Id = "Last" }] };
        data.MergeLiveOpsGameData("{}");
        return data;
    }
}
