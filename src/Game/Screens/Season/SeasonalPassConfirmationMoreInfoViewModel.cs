using Drovane.Data;
using Drovane.Model;
using Drovane.Model.Features;
using Drovane.Model.Inventories;
using Drovane.Model.LiveOps;
using Drovane.Model.Rewards;
using Drovane.Screens.Rewards;
using Drovane.Social;
using Line = Drovane.Screens.Season.SeasonPassConfirmPurchaseMoreInfoItemViewModel;

namespace Drovane.Screens.Season;

public sealed class SeasonalPassConfirmationMoreInfoViewModel : ViewModelBase
{
    private const int PercentPart = 4;
    private const int SuperMainRewardKey = -300;
    private const int MainRewardKey = -200;
    private const int BestGoods = 8;

    private bool _showsAll;

    public SeasonalPassConfirmationMoreInfoViewModel()
    {
        if (S.PlayerModel.SeasonalPassModel.SeasonalPassData is not { } pass)
            return;

        BoostItemViewModels = List(pass, isSuper: false);
        BoostSuperItemViewModels = List(pass, isSuper: true);
        BetterValue = pass.BetterValue > 0f ? TextHelpers.FormatBetterValue(pass.BetterValue) : null;
        BetterValueSuper = pass.BetterValueSuper > 0f ? TextHelpers.FormatBetterValue(pass.BetterValueSuper) : null;
        Arrange();
    }

    public IReadOnlyList<Line> BoostItemViewModels { get; } = [];

    public IReadOnlyList<Line> BoostSuperItemViewModels { get; } = [];

    public IReadOnlyList<object> Regular { get; private set; } = [];

    public IReadOnlyList<object> Royal { get; private set; } = [];

    public string? BetterValue { get; }

    public string? BetterValueSuper { get; }

    /// <summary>Boosts of the same thing become one, at the place of the last.</summary>
    public static List<RewardItemViewModel> CombineBoosts(List<RewardItemViewModel> items)
    {
        List<RewardItemViewModel> combined = [.. items];
        foreach (var same in items.OfType<RewardBoostViewModel>().GroupBy(item => Boost(item).Modifier).Where(same => same.Count() > 1))
        {
            var last = same.Last();
            var parts = last.RewardItemModel.Id.Split('/');
            parts[PercentPart] = string.Join(':', [$"{same.Sum(item => Boost(item).Percent)}", .. parts[PercentPart].Split(':')[1..]]);
            combined[combined.IndexOf(last)] = new RewardBoostViewModel(new RewardItemModel(string.Join('/', parts), -1, 1));
            combined.RemoveAll(same.Contains);
        }
        return combined;
    }

    /// <summary>Lower keys come first.</summary>
    public static int RewardsSorter(RewardItemViewModel reward, string? mainRewardId, string? mainRewardSuperId) => reward switch
    {
        _ when reward.RewardItemModel.Id == mainRewardSuperId => SuperMainRewardKey,
        _ when reward.RewardItemModel.Id == mainRewardId => MainRewardKey,
        RewardCurrencyViewModel { RewardItemModel.Id: nameof(CurrencyType.Soft) } => -102,
        RewardCurrencyViewModel { RewardItemModel.Id: nameof(CurrencyType.Hard) } => -101,
        RewardCurrencyViewModel => -100,
        RewardCharacterCurrenciesViewModel hero => hero.IsShard ? -55 : hero.IsRandomShard ? -54 : hero.IsCharacterPromotion ? -53 : -50,
        RewardEquipmentViewModel gear => gear.IsEquipment ? -45 : gear.IsRandomEquipment ? -44 : gear.IsComponent ? -43 : -42,
        RewardMagicItemViewModel => -30,
        _ => 1,
    };

    private void Arrange() => (Regular, Royal) = (Arrange(BoostItemViewModels), Arrange(BoostSuperItemViewModels));

    // The prizes, then things, then privileges, so that the two lists can be compared.
    private List<object> Arrange(IReadOnlyList<Line> lines)
    {
        var prizes = lines.Where(line => line.Prize is not null).ToList();
        var goods = lines.Where(line => line.OverrideTemplate == "Goods").ToList();
        return _showsAll
            ? [.. prizes, .. goods, .. lines.Except(prizes).Except(goods)]
            : [.. prizes, .. goods.Take(BestGoods),
                new PassMoreViewModel(lines.Count - prizes.Count - Math.Min(goods.Count, BestGoods), ShowAll)];
    }

    private void ShowAll()
    {
        _showsAll = true;
        Arrange();
        View?.UpdateBindings();
    }

    private static BoostModel Boost(RewardItemViewModel item) => new() { Id = item.RewardItemModel.Id };

    private static List<Line> List(SeasonalPassData pass, bool isSuper)
    {
        var (main, mainSuper) = SeasonalPassModel.GetMainRewards(pass.Season);
        var rewards = CombineBoosts(Rewards(pass, isSuper).CreateSummaryViewModels())
            .Select(reward => (Key: RewardsSorter(reward, main?.Id, isSuper ? mainSuper?.Id : null), Reward: reward))
            .OrderBy(reward => reward.Key)
            .ToLookup(reward => reward.Key <= MainRewardKey, reward => new Line(reward.Reward, isMain: reward.Key <= MainRewardKey));
        List<Line> lines = [.. rewards[true], .. Privileges(pass, isSuper), .. rewards[false]];
        if (lines.FindAll(line => line.Prize is not null) is [var only])
            only.OverrideTemplate = "OnlyPrize";
        if ((isSuper ? pass.BonusRewardSuperCurrency : pass.BonusRewardCurrency) is not CurrencyType.None and var bonus)
            lines.Add(new(bonus, Texts.Get(isSuper ? "Boost.SuperPass.BonusRewardUpgrade" : "Boost.SuperPass.BonusReward")));
        return lines;
    }

    private static IEnumerable<Line> Privileges(SeasonalPassData pass, bool isSuper)
    {
        if (pass.PaidPointsBonus + (isSuper ? pass.SuperPointsBonus : 0) is not 0 and var tokens)
            yield return new(CurrencyType.SeasonalPassToken, "+" + Texts.Get("Boost.SuperPass.SeasonalTokens{Value}", tokens));
        foreach (var boost in pass.BoughtBoosts.Where(id => id != ""))
            yield return new(boost);
        if (FeatureSwitch.IsEnabled("BpBoughtGiftForGuild"))
        {
            yield return new(CurrencyType.GuildCoin,
                Texts.Get("Popup.SeasonPassConfirmPurchase.GuildCoins{Amount}", GuildGiftModel.GetGiftAmount(GuildGiftsModel.PassBought)));
        }
        foreach (var boost in pass.BoughtSuperBoosts.Where(id => isSuper && id != ""))
            yield return new(boost);
    }

    private static RewardListModel Rewards(SeasonalPassData pass, bool isSuper)
    {
        var rewards = new RewardListModel();
        var texts = S.GameData.SeasonalPassRewards.Where(row => row.Season == pass.Season)
            .SelectMany(row => (string[])[row.PaidReward, isSuper ? row.PaidRewardSuper : ""]);
        foreach (var text in texts.Where(text => text != ""))
            rewards.AddReward(new RewardItemModel(text), combineSameRewards: true);
        return rewards;
    }
}
