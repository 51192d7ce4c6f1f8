using Drovane.Model.Run;
using Drovane.Services;

namespace Drovane.Run.Combat;

/// <summary>How a hit is seen and heard. It changes nothing.</summary>
internal static class HitFeedback
{
    public static void Show(DrovaneCharacter victim, in DamageTakenEvent hit)
    {
        if (victim.IsEnemy && hit is { Attacker.IsEnemy: true, Projectile.IsConfusion: true })
            victim.ShowText(CoreGameFloatingTextType.Confusion, "Core.Perks.Name.Confusion");
        if (hit.Result == StatsCalculator.AttackResult.Dodged && !hit.IsNoHit)
            victim.ShowText(CoreGameFloatingTextType.Dodged, "Core.AttackResult.Dodged");

        if (hit.IsAbsorbed || hit.IsBlocked)
        {
            victim.ShowText(CoreGameFloatingTextType.Blocked, "Core.AttackResult.Blocked");
            Audio.Play("PlayerPerkColossus");
        }
        else if (hit.IsHeadshot)
            victim.ShowText(CoreGameFloatingTextType.HeadShot, Maybe.PlayerModel?.CoreGameModel?.Perks.Contains("HeartShot") == true
                ? "Core.AttackResult.Heartshot"
                : "Core.AttackResult.Headshot");
        else if (hit.Damage != 0)
            ShowDamage(victim, hit);
    }

    /// <summary>The number over its victim.</summary>
    public static void ShowLoss(DrovaneCharacter victim, in DamageTakenEvent hit, CoreGameFloatingTextType type)
    {
        if (victim.IsPlayer)
            DrovaneCharacter.ShowCoreGameTextMsg(
                CoreGameFloatingTextType.DamageNormalToPlayer, NumberTexts.Get(-hit.Loss), victim.Position, victim.Object);
        else
            victim.ShowCoreGameDamageText(type, hit.Loss, victim.Position, victim.Object);
    }

    public static void PlaySound(DrovaneCharacter victim, in DamageTakenEvent hit)
    {
        if (!victim.IsEnemy && !victim.IsEnemyPlayer)
        {
            if (!hit.IsResisted && hit.Damage >= 1)
                Audio.Play(victim.HitSound);
        }
        else if (hit.Damage == 0 && victim.CharacterShield is { BlockedSfx: { Length: > 0 } blocked })
            Audio.PlayAt(blocked, victim.Position);
        else if (victim.IsEnemyPlayer)
            Audio.Play(victim.HitSound);
        else
            Audio.PlayAt("EnemyHit", victim.Position);
    }

    private static void ShowDamage(DrovaneCharacter victim, in DamageTakenEvent hit)
    {
        var isCritical = hit.Result == StatsCalculator.AttackResult.Critical;
        ShowLoss(victim, hit, isCritical ? CoreGameFloatingTextType.DamageCriticalToEnemy
            : hit.Info.TextType ?? CoreGameFloatingTextType.DamageNormalToEnemy);
        if (isCritical && !victim.IsPlayer)
            Bus.Raise(new CriticalHit(victim.Position));
    }
}
