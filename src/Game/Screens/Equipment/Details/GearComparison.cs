using Drovane.Data;
using Drovane.Model.Progression;
using Drovane.Model.Run;

namespace Drovane.Screens.Equipment;

/// <summary>The player's hero as he is, and as he would be with a piece in its place.</summary>
public sealed record GearComparison(string Now, string Then, int Gain)
{
    // Less is nothing that one would feel.
    private const float Noteworthy = 0.04f;

    public Sprite? Sign => Assets.Get<Sprite>(Gain > 0 ? "Glyphs/Rise" : Gain < 0 ? "Glyphs/Fall" : "Glyphs/Even");

    public string Verdict =>
        Texts.Get(Gain > 0 ? "Equipment.Compare.Better" : Gain < 0 ? "Equipment.Compare.Worse" : "Equipment.Compare.Even");

    /// <summary>Null where neither damage nor health would be another.</summary>
    public static GearComparison? With(EquipmentItemModel item)
    {
        var gear = S.PlayerModel.EquipmentModel;
        var slot = gear.FindTargetSlotIndex(item.EquipmentType);
        if (slot < 0)
            slot = gear.GetSlotIndex(item.EquipmentType, needsToBeFree: false);
        if (slot < 0)
            return null;

        var tried = gear.TryOn(item.Uid, slot);
        if (gear.GetNozzle() is not { } nozzle || tried.GetNozzle() is not { } other)
            return null;

        var now = new DrovaneStatsCalculator();
        var then = new DrovaneStatsCalculator(rebuild: false) { TriedOn = tried };
        then.Rebuild();
        var (before, after) = (Describe(now, nozzle), Describe(then, other));
        if (before == after)
            return null;

        var gain = EquipmentFacts.GetStrength(then, other) / EquipmentFacts.GetStrength(now, nozzle)
            * then.GetStartHitPoints() / now.GetStartHitPoints() - 1f;
        return new(before, after, MathF.Abs(gain) < Noteworthy ? 0 : MathF.Sign(gain));
    }

    private static string Describe(DrovaneStatsCalculator hero, EquipmentData nozzle) =>
        Texts.Get("Equipment.Compare.Strength{Damage}{Pace}{Health}", hero.GetShotDamage().FormatN0(),
            Texts.Get("Equipment.Pace{Shots}", $"{EquipmentFacts.GetShotsPerSecond(hero, nozzle):0.#}"),
            hero.GetStartHitPoints().FormatN0());
}
