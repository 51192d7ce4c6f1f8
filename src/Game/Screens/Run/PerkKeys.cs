namespace Drovane.Screens.Run;

/// <summary>The keys 1 to 3 take that plate; Escape puts away what was opened over them.</summary>
public sealed class PerkKeys : Component
{
    private static readonly Key[] Keys = [Key.D1, Key.D2, Key.D3];

    protected override void OnUpdate(float seconds)
    {
        if (Input.WentDown("Back"))
            Get<PerkSlotMachine>()?.Uncover();
        for (var plate = 0; plate < Keys.Length; plate++)
            if (Input.WentDown(Keys[plate]) && Get<IViewBase>()?.GetContext() is PerkSlotMachineViewModelBase { WheelsStopped: true } offer)
                offer.Take(plate);
    }
}
