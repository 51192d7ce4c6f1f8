using Drovane.Model;
using Drovane.Model.Run;
using Drovane.Run.Weapons;

namespace Drovane.Run.Combat;

/// <summary>What a hero's hits pay, and those on him, beside the loot of the dead.</summary>
internal sealed class FighterPrizes(DrovaneCharacter hero)
{
    private const int MostMidasCoins = 10;
    private const float DropScatter = 0.1f;

    private static CoreGameModel? CurrentRun => Maybe.PlayerModel?.CoreGameModel;

    /// <summary>Whether the hero's figure is to show that he has hit the jackpot.</summary>
    public bool IsJackpotAnimation { get; set; }

    /// <summary>The first hit of a shot may pay.</summary>
    public void OnEnemyHit(DrovaneCharacter enemy)
    {
        TryJackpot(enemy);
        TryCashIn(enemy);
    }

    /// <summary>Blood that is worth something.</summary>
    public void DropMidasCoins(int gold)
    {
        var coin = nameof(CurrencyType.Soft);
        CurrentRun?.AddFind(new(coin, -1, gold), combineSameRewards: true);
        for (var i = 0; i < Math.Min(gold, MostMidasCoins); i++)
        {
            if (RunPools.Take<RewardDrop>("CoreGameReward") is not { } drop)
                break;

            drop.Init(coin, -1, 1, isFromCharacterGacha: false);
            Drop(drop, hero.Position);
        }
        Audio.Play("PlayerHitPerkMidasBlood");
    }

    private void TryJackpot(DrovaneCharacter enemy)
    {
        if (!hero.Perks.IsJackpotPerk || CurrentRun?.JackpotModel is not { CurrentRewards: not null })
            return;

        var chance = hero.ScaleChance(hero.Perks.JackpotBaseChance, 1600);
        if (hero.Skills.FortuneDuration > 0f)
            chance += chance * hero.Skills.Values.FortuneMultiplierPercent / 100;
        if (!DrovaneCharacter.Roll(chance))
            return;

        IsJackpotAnimation = true;
        DropPrize(hero.Perks.CollectJackpot(), enemy, "PlayerJackpotEffect", "VoiceJackbotLoot");
    }

    private void TryCashIn(DrovaneCharacter enemy)
    {
        if (!hero.Perks.IsCashingIn || CurrentRun?.CashingInModel is not { MaxCoins: > 0 } cashingIn
            || cashingIn.CurrentCashIns >= cashingIn.HardCap)
            return;

        var weapon = hero.HandleWeapon?.CurrentWeapon;
        var isCoinBlaster = weapon?.Object.Name.StartsWith("WeaponCoinBlaster", StringComparison.Ordinal) == true;
        if (!DrovaneCharacter.Roll(isCoinBlaster ? cashingIn.BaseChance : hero.ScaleChance(cashingIn.BaseChance, 2700)))
            return;

        DropPrize(hero.Perks.CollectCashIn(), enemy, "VFX_CoinBlaster_Enemy", "PlayerPerkMoneygrubber");
        (weapon as PlayerWeapon)?.StartSpecialEffect();
    }

    private static void DropPrize(IReadOnlyList<RewardDrop> drops, DrovaneCharacter enemy, string effect, string sound)
    {
        RunPools.Spawn(effect, enemy.Position);
        foreach (var drop in drops)
            Drop(drop, enemy.Position);
        Audio.Play(sound);
    }

    private static void Drop(RewardDrop drop, Vector2 at)
    {
        drop.Position = at + Rng.InCircle() * DropScatter;
        drop.Object.Active = true;
        DrovaneLevelManager.Instance?.AdditionalRewardDrops.Add(drop);
    }
}
