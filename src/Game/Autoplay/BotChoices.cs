using Drovane.Screens.Run;

namespace Drovane.Autoplay;

/// <summary>What the bot answers to screens: it thinks about plates and soup, and presses the main button of all others.</summary>
internal sealed class BotChoices(BotSkill skill)
{
    private const double SecondsToThink = 0.8d;
    private const float HungryBelow = 0.65f;

    private double _pressAt = Time.Real + SecondsToThink;

    /// <summary>Whether a screen waits for it.</summary>
    public bool Answer()
    {
        if (S.ViewManager?.GetTopView() is not { IsOpening: false,
            MainButton: Button { Can: true, Object.ActiveInScene: true } button } view)
        {
            _pressAt = Time.Real + SecondsToThink;
            return false;
        }

        if (!Ui.InputOn)
            _pressAt = Time.Real + SecondsToThink;
        if (Time.Real >= _pressAt)
        {
            _pressAt = Time.Real + SecondsToThink;
            Press(view.GetContext(), button);
        }
        return true;
    }

    private void Press(object? model, Button main) => MainThread.PostNext(() =>
    {
        if (model is AngelViewModel { Health.CurrentHealthRatio: < HungryBelow } matron)
            matron.OnHealClick();
        else if (model is ContinueGameViewModel { CanAfford: false })
            S.ViewManager.Close<ContinueGameView>();
        else if (model is PerkSlotMachineViewModelBase { WheelsStopped: true } offer && Rng.Value < skill.Taste)
            offer.Plates.MaxBy(Worth)!.Take();
        else
            Ui.Press(main);
    });

    private static int Worth(PerkPlate plate) => plate.Pips.Count + S.GameData.GetPerk(plate.PerkId)?.Category switch
    {
        "Attack" => 3,
        "Health" => 2,
        _ => 0,
    };
}
