using Drovane.Data;
using Drovane.Model;
using Drovane.Model.Currencies;
using Drovane.Model.Rewards;
using Drovane.Screens.Rewards;

namespace Drovane.Screens.Season;

/// <summary>One card of the choice: a hero's shards, or a magic item.</summary>
public sealed class SeasonalPassChooseHeroItemViewModel
{
    private readonly SeasonalPassChooseHeroViewModel _choice;

    public SeasonalPassChooseHeroItemViewModel(SeasonalPassChooseHeroViewModel choice, CharacterData hero, int amount)
    {
        _choice = choice;
        (CurrencyType, Amount) = (hero.CurrencyType, amount);
        HeroId = hero.Id;
        Name = CharactersConverters.GetCharacterName(hero.Id);
        Desc = CharactersConverters.GetCharacterDescription(hero.Id);
        Icon = Assets.Get<Sprite>(hero.AssetAddress);
        Palette = hero.ElementalType.ToString().ToLowerInvariant();
    }

    public SeasonalPassChooseHeroItemViewModel(SeasonalPassChooseHeroViewModel choice, CurrencyType currency, int amount)
    {
        _choice = choice;
        (CurrencyType, Amount) = (currency, amount);
        var reward = RewardItemViewModelFactory.CreateSummaryViewModel(new RewardItemModel($"{currency}:{amount}"));
        Name = reward.Name ?? "";
        Desc = reward.TooltipText ?? "";
        Icon = reward.Icon;
        Palette = reward.Palette;
    }

    public CurrencyType CurrencyType { get; }

    public int Amount { get; }

    public string? HeroId { get; }

    public bool IsCharacter => HeroId is not null;

    public string Name { get; }

    public string Desc { get; }

    public Sprite? Icon { get; }

    public string Palette { get; }

    public string Reward => $"{CurrencyType}:{Amount}";

    public string ItemName => IsCharacter
        ? CharactersConverters.GetShardName(CurrencyType)
        : CurrencyConverter.GetCurrencyName(CurrencyType);

    public string CharacterShardsAmount => IsCharacter ? Texts.Get("Popup.SeasonalPass.UnlockHero.Shards", Amount) : $"{Amount} × {Name}";

    public int Owned => S.PlayerModel.CurrencyInventory.GetAmount(CurrencyType);

    /// <summary>The first choice of a season binds the later ones.</summary>
    public bool IsLocked => !S.PlayerModel.SeasonalPassModel.MayChoose(CurrencyType);

    public bool IsSelected => _choice.Selected == this;

    public void Select() => _choice.Selected = this;
}
