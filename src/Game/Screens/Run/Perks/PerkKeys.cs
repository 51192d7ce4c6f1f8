namespace Drovane.Screens.Run;

/// <summary>The keys 1 to 3 take that plate or gift; Escape puts away what was opened over them.</summary>
public sealed class PerkKeys : Component
{
    private static readonly Key[] Keys = [Key.D1, Key.D2, Key.D3];

    [Authored("The buttons of a choice without reels, in their order.")] public List<Button> Gifts { get; init; } = [];

    protected override void OnUpdate(float seconds)
    {
        if (Get<IViewBase>() is not { } view || S.ViewManager.GetTopView() != view)
            return;

        if (Input.WentDown("Back"))
        {
            Get<PerkSlotMachine>()?.Uncover();
            (view as GauntletServantView)?.DestroyTooltips();
        }
        for (var plate = 0; plate < Keys.Length; plate++)
        {
            if (!Input.WentDown(Keys[plate]))
                continue;

            (view.GetContext() as PerkSlotMachineViewModelBase)?.Take(plate);
            (view.GetContext() as GauntletServantViewModel)?.Take(plate);
            if (plate < Gifts.Count && Gifts[plate].Object.ActiveInScene)
                Ui.Click(Gifts[plate]);
        }
    }
}
