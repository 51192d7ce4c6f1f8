using Drovane.Model.LiveOps;
using Drovane.Model.Rewards;
using Drovane.Screens.Rewards;

namespace Drovane.DebugTools;

/// <summary>Every form of the buy button and every kind of reward, all of them working: <c>--start Prices</c>.</summary>
public sealed class PricesView : ViewBase<PricesViewModel>
{
    public override bool NeedInitTopMenuBar => true;
}

public sealed class PricesViewModel : ViewModelBase
{
    private const string Many =
        "Soft:12500;Hard:40;Energy:5;KeyGold:1;ShardCoal:30;SuperShardCoal:2;PetShardCat:4;ChLvlUpCurFire:6;PetTreat:9;"
        + "WeaponUzi:3:1;ArmorBasic:1:1;ComponentWeaponUzi:8;ComponentRainbow:3;FragmentJoker:7;MagicItemGunKitRarity2:1;Ring:12";

    private const string Others =
        "Equipment:2:1;Component:5;CharacterShard:8;PetShard:3;KeepsakeFragmentRarity1:4;EnergyInfinite:90;EnergyMax:5;"
        + "Boost/Card/CoreGameReward/Soft/10:1;BadgeTowerTop10:1;Unlock0StarHero:1;Gorgon:1;Cat:1;Ricochet:1;ChestTrunk;KeepsakesBox";

    public string[] Rewards { get; } = $"{Many};{Others}".Split(';');

    public List<ShopItemModel> ShopItems { get; } = [.. S.PlayerModel.ShopModel.ShopItemModels.Items.Take(8)];

    public void ShowOne() => Show(new() { Rewards = [new("Hard:40")] });

    public void ShowMany() => Show(new() { Rewards = [.. Many.Split(';').Select(text => new RewardItemModel(text))] });

    public void ShowBox() => Show(new("KeepsakesBox") { Rewards = [.. Many.Split(';')[9..14].Select(text => new RewardItemModel(text))] });

    private static void Show(RewardListModel rewards)
    {
        S.PlayerModel.AddRewards(rewards, canOverflowSoftLimit: true, "debug", null);
        S.PlayerModel.GachaModel.LastGachaResult = rewards;
        OpenRewardsViewHelper.ShowRewardsAtCurrentSelectedObject(showIndividualRewards: true);
    }
}
