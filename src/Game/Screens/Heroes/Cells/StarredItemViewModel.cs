using Drovane.Data;
using Drovane.Model.Progression;

namespace Drovane.Screens.Heroes;

/// <summary>A hero or a pet of the game data, as far as the player has brought it. It always reads the player's own record.</summary>
public abstract class StarredItemViewModel : PortraitViewModel
{
    public bool ShowLockedState { get; set; } = true;

    /// <summary>Hides arrow and dot.</summary>
    public bool DisableShowLevelUpArrow { get; set; }

    public abstract IStarredData? Row { get; }

    /// <summary>Null while it isn't the player's.</summary>
    public abstract StarredItemModel? Owned { get; }

    public abstract SkillTreeBase? Tree { get; }
    public abstract string PerkId { get; }

    public abstract string? NotAvailableReason { get; }

    public bool IsBought => Owned is not null;
    public bool IsMaxStarsLevel => Owned is { IsMaxStarsLevel: true };
    public bool CanUpgradeStars => Owned is { CanUpgradeStars: true };
    public bool CanUnlockCharacter => !IsBought && Row is { } row && Shards >= row.UnlockShards;
    public string LevelWithMaxLevel => Texts.Get("Character.Level{Level}{MaxLevel}", Level, StarredItemModel.MaxLevel);
    public bool ShowLevelUpArrowForInfoButton => !DisableShowLevelUpArrow && Owned is { } owned && (CanPayLevel || owned.CanLearnNewSkill);

    public override int Level => Owned?.Level ?? 1;
    public override int Stars => Owned?.Stars ?? Row?.StartStar ?? 0;
    public override bool ShowLock => ShowLockedState && !IsBought && Row is not null;
    public override bool ShowLevelUpArrow => IsShown && ShowLevelUpArrowForInfoButton;
    public override bool ShowRedNotificationDot => !DisableShowLevelUpArrow && (CanUpgradeStars || CanUnlockCharacter);
    public override string? ShardsText => ShowLock ? $"{Shards} / {Row!.UnlockShards}" : null;
    public override float ShardsProgress => Share(Shards, Row?.UnlockShards ?? 0);

    protected abstract bool CanPayLevel { get; }

    private int Shards => Row is { } row ? S.PlayerModel.CurrencyInventory.GetAmount(row.CurrencyType) : 0;

    /// <summary>Attack, and for heroes health, without equipment.</summary>
    /// <param name="addLastLevelPromotion">False leaves out the bonus that the last level has brought.</param>
    public abstract List<StatLineViewModel> GetStats(bool addLastLevelPromotion = true);

    /// <summary>The same with what the next level would add, while there is one.</summary>
    public List<StatLineViewModel> GetStatsWithOutlook()
    {
        var stats = GetStats();
        if (Owned is { IsMaxLevel: false })
            foreach (var (line, next) in stats.Zip(GetNextLevelValues()))
                line.Outlook = next - line.OldValue;
        return stats;
    }

    public abstract List<PromotionBonusItemViewModel> GetPromotions();

    public abstract StarPromotionBonusItemViewModel GetStarBonus(int stars);

    /// <summary>Whether a list with this filter holds it.</summary>
    public bool Passes(CharacterFilter filter) => filter switch
    {
        CharacterFilter.All => true,
        CharacterFilter.OnlyLockedThatNeedMoreShards => !IsBought && !CanUnlockCharacter,
        CharacterFilter.OnlyUnlockedThatNeedMoreShards => Owned is { CanUpgradeToMaxStarsWithCurrentShards: false },
        CharacterFilter.OnlyUnlockedThatNeedMoreSuperShards =>
            Owned is { Stars: >= StarredItemModel.MaxStarsNormal, CanUpgradeToMaxStarsWithCurrentSuperShards: false },
        _ => false,
    };

    /// <summary>In the order of the lines. Only asked of somebody who is owned.</summary>
    protected abstract int[] GetNextLevelValues();
}
