using Drovane.Model;
using Drovane.Model.Progression;
using Drovane.Model.Rewards;

namespace Drovane.Screens.Rewards;

/// <summary>Shards of a hero, and the materials that heroes grow by.</summary>
public sealed class RewardCharacterCurrenciesViewModel : RewardShardsViewModel
{
    public RewardCharacterCurrenciesViewModel(RewardItemModel reward, bool showContextualButton) : base(reward, showContextualButton)
    {
        IsShard = IsShardCurrency(Id);
        IsThisSuperShard = IsSuperShardCurrency(Id);
        IsRandomShard = IsRandomShardReward(Id);
        IsCharacterLevelUpCurrency = IsRewardLevelUpCurrency(Id);
        if (IsShard || IsThisSuperShard)
        {
            CharacterId = Id[(IsShard ? "Shard" : "SuperShard").Length..];
            ShowShards(CharacterId);
        }
        else if (IsRandomShard)
        {
            Name = Texts.Get("Popup.Equipment.Shards.Title");
            Icon = CharactersConverters.GetCharacterIcon(RewardIds.CharacterShard);
            SetTooltip(Texts.Get("Tooltip.CharacterShard"));
        }
        else
        {
            Name = CharactersConverters.GetMaterialName(Id);
            Icon = CharactersConverters.GetCharacterMaterialIcon(Id);
            SetTooltip(CharactersConverters.GetMaterialTooltip(Id));
        }
    }

    public string? CharacterId { get; }

    public bool IsCharacterPromotion => IsRewardPromotion(Id);

    private static CharactersModel Heroes => S.PlayerModel.CharactersModel;

    public static bool IsRewardLevelUpCurrency(string id) => id.StartsWith("ChLvlUpCur", StringComparison.Ordinal);

    public static bool IsRewardPromotion(string id) => id == CharactersModel.Promotion;

    public static bool IsShardCurrency(string id) => RewardIds.IsCharacterShard(id);

    public static bool IsSuperShardCurrency(string id) =>
        id.StartsWith("SuperShard", StringComparison.Ordinal) && CurrencyTypes.TryParse(id, out _);

    public static bool IsRandomShardReward(string id) => RewardIds.IsRandomCharacterShard(id);

    public static bool Shows(string id) =>
        IsRewardLevelUpCurrency(id) || IsRewardPromotion(id) || IsShardCurrency(id) || IsSuperShardCurrency(id) || IsRandomShardReward(id);

    public override void Update()
    {
        if (ShowContextualButton && CharacterId is { } id)
            UpdateButton(id, Heroes.Get(id), Heroes.CanUnlockCharacter(id), ScreenLinks.Current.OpenHero);
    }

    private void ShowShards(string id)
    {
        ShortName = CharactersConverters.GetCharacterName(id);
        Name = IsShard ? CharactersConverters.GetShardName(id) : CharactersConverters.GetSuperShardName(id);
        SetTooltip(IsShard ? CharactersConverters.GetShardTooltip(id) : CharactersConverters.GetSuperShardTooltip(id));
        Icon ??= CharactersConverters.GetShardCharacterIcon(id);
        BigIcon = AssetRepositoryConverters.GetIcon("ShopPortrait_" + id);
        SetUpBar(S.GameData.GetCharacter(id), Heroes.Get(id));
    }
}
