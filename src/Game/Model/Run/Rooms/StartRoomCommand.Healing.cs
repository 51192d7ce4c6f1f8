using static Drovane.Model.Run.StatModifier;

namespace Drovane.Model.Run;

public sealed partial class StartRoomCommand
{
    /// <summary>What some gear and pets give back in every new room.</summary>
    public static void HealStartingRoom(CoreGameModel run)
    {
        if (run.StatsCalculator is not { } stats)
            return;

        var maximum = stats.GetHitPoints();
        var healing = stats.GetStatAbsolute(ModifierTypes.StartRoomHeal) + maximum.ApplyPercentage(stats.GetStatPercentage(ModifierTypes.StartRoomHeal));
        healing += TryGetMoreHealingWithGreenBannerPerk(healing, run);
        healing += healing.ApplyPercentage(stats.GetStatPercentage(ModifierTypes.StartRoomHealBuf));

        var state = run.RoomToRoomState;
        state.Health += healing;
        // Perks may yet raise the maximum.
        state.HealthPerkReminder = Math.Max(state.Health - maximum, 0);
        state.Health = Math.Min(state.Health, maximum);
        run.StartRoomHealing = healing;
    }

    public static int TryGetMoreHealingWithGreenBannerPerk(int healing, CoreGameModel run) =>
        !run.IsAngelRoom && run.PetCorePerkModel?.IsBannerActive(BannerType.Green) == true
            && S.GameData.GetPetPerk("GreenBanner") is { EffectsStats: [var percent, ..] }
            ? healing.ApplyPercentage(percent)
            : 0;
}
