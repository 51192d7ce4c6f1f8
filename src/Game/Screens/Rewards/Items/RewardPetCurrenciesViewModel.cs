using Drovane.Model;
using Drovane.Model.Features;
using Drovane.Model.Progression;
using Drovane.Model.Rewards;

namespace Drovane.Screens.Rewards;

/// <summary>Shards of a pet, and the treats that pets grow by.</summary>
public sealed class RewardPetCurrenciesViewModel : RewardShardsViewModel
{
    public RewardPetCurrenciesViewModel(RewardItemModel reward, bool showContextualButton) : base(reward, showContextualButton)
    {
        IsRandomShard = IsRandomShardReward(Id);
        IsShard = !IsRandomShard && IsShardCurrency(Id);
        IsThisSuperShard = IsSuperShardCurrency(Id);
        IsCharacterLevelUpCurrency = IsRewardLevelUpCurrency(Id);
        if (IsShard || IsThisSuperShard)
        {
            PetId = Id[(IsShard ? RewardIds.PetShard : "PetSuperShard").Length..];
            ShowShards(PetId);
        }
        else if (IsRandomShard)
        {
            Name = Texts.Get("PetShards");
            Icon = PetConverters.GetPetIcon(RewardIds.PetShard);
            SetTooltip(Texts.Get("Tooltip.PetShard"));
        }
        else
            SetTooltip(Texts.Get("Tooltip.Currency." + Id));
    }

    public string? PetId { get; }

    private static PetCharactersModel Pets => S.PlayerModel.PetCharactersModel;

    public static bool IsRewardLevelUpCurrency(string id) => id == nameof(CurrencyType.PetTreat);

    public static bool IsShardCurrency(string id) => RewardIds.IsPetShard(id);

    public static bool IsSuperShardCurrency(string id) =>
        id.StartsWith("PetSuperShard", StringComparison.Ordinal) && CurrencyTypes.TryParse(id, out _);

    public static bool IsRandomShardReward(string id) => RewardIds.IsRandomPetShard(id);

    public static bool Shows(string id) =>
        IsRewardLevelUpCurrency(id) || IsShardCurrency(id) || IsSuperShardCurrency(id) || IsRandomShardReward(id);

    public override void Update()
    {
        if (ShowContextualButton && IsShard && PetId is { } id && FeatureSwitch.IsUnlocked("Pets"))
            UpdateButton(id, Pets.Get(id), Pets.CanUnlockPetCharacter(id), ScreenLinks.Current.OpenPet);
    }

    private void ShowShards(string id)
    {
        ShortName = PetConverters.GetPetName(id);
        Name = IsShard ? PetConverters.GetShardName(id) : PetConverters.GetSuperShardName(id);
        SetTooltip(IsShard ? PetConverters.GetShardTooltip(id) : PetConverters.GetSuperShardTooltip(id));
        Icon ??= PetConverters.GetPetShardIcon(id);
        BigIcon = AssetRepositoryConverters.GetIcon("ShopPet_" + id);
        SetUpBar(S.GameData.GetPetCharacter(id), Pets.Get(id));
    }
}
