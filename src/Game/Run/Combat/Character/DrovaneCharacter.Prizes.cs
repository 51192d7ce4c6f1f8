using Drovane.Model;
using Drovane.Run.Weapons;

namespace Drovane.Run.Combat;

// What hits pay, beside the loot of the dead.
public partial class DrovaneCharacter
{
    private const int MostMidasCoins = 10;
    private const float DropScatter = 0.1f;

    private bool _isJackpotAnimation;

    private void TryJackpot(DrovaneCharacter enemy)
    {
        if (!Perks.IsJackpotPerk || CurrentRun?.JackpotModel is not { CurrentRewards: not null })
            return;

        var chance = ScaleChance(Perks.JackpotBaseChance, 1600);
        if (Skills.FortuneDuration > 0f)
            chance += chance * Skills.Values.FortuneMultiplierPercent / 100;
        if (!Roll(chance))
            return;

        _isJackpotAnimation = true;
        DropPrize(Perks.CollectJackpot(), enemy, "PlayerJackpotEffect", "VoiceJackbotLoot");
    }

    private void TryCashIn(DrovaneCharacter enemy)
    {
        if (!Perks.IsCashingIn || CurrentRun?.CashingInModel is not { MaxCoins: > 0 } cashingIn
            || cashingIn.CurrentCashIns >= cashingIn.HardCap)
            return;

        var weapon = HandleWeapon?.CurrentWeapon;
        var isCoinBlaster = weapon?.Object.Name.StartsWith("WeaponCoinBlaster", StringComparison.Ordinal) == true;
        if (!Roll(isCoinBlaster ? cashingIn.BaseChance : ScaleChance(cashingIn.BaseChance, 2700)))
            return;

        DropPrize(Perks.CollectCashIn(), enemy, "VFX_CoinBlaster_Enemy", "PlayerPerkMoneygrubber");
        (weapon as PlayerWeapon)?.StartSpecialEffect();
    }

    private int ScaleChance(int chance, int usual) =>
        ShotsPerThousandSeconds == 0 ? 0 : (int)((long)chance * usual / ShotsPerThousandSeconds);

    private static void DropPrize(IReadOnlyList<RewardDrop> drops, DrovaneCharacter enemy, string effect, string sound)
    {
        RunPools.Spawn(effect, enemy.Position);
        foreach (var drop in drops)
            Drop(drop, enemy.Position);
        Audio.Play(sound);
    }

    private void DropMidasCoins(int gold)
    {
        var coin = nameof(CurrencyType.Soft);
        CurrentRun?.CurrentRoomRewards?.AddReward(new(coin, -1, gold), combineSameRewards: true);
        for (var i = 0; i < Math.Min(gold, MostMidasCoins); i++)
        {
            if (RunPools.Take<RewardDrop>("CoreGameReward") is not { } drop)
                break;

            drop.Init(coin, -1, 1, isFromCharacterGacha: false);
            Drop(drop, Position);
        }
        Audio.Play("PlayerHitPerkMidasBlood");
    }

    private static void Drop(RewardDrop drop, Vector2 at)
    {
        drop.Position = at + Rng.InCircle() * DropScatter;
        drop.Object.Active = true;
        DrovaneLevelManager.Instance?.AdditionalRewardDrops.Add(drop);
    }
}
