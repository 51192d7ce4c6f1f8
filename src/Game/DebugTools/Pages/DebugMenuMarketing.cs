/*
 * Hides or shows the interface and switches automatic revival for recordings. The two interface
 * entries set a static flag on DrovaneGuiManager and also change the live manager if there is one.
 */
using Drovane.Kit;
using Drovane.Run;
using Drovane.Run.Hud;

namespace Drovane.DebugTools;

/// <summary>Clears the screen for pictures and films.</summary>
public static class DebugMenuMarketing
{
    [DebugMenu("Marketing/Toggle automatic revive", AutoClose = true)]
    public static void DoNotRevive()
    {
        if (LevelEditorLoader.Instance is not { } loader)
            return;

        loader.DoNotRevive = !loader.DoNotRevive;
        // Runs after the switch in either direction, so a hero already at zero health is revived
        // at once.
        if (DrovaneLevelManager.Player?.Health is { CurrentHealth: 0 })
            DrovaneLevelManager.Instance?.RevivePlayer();
    }

    [DebugMenu("Marketing/Enable Ui", true)]
    [DebugMenu("Marketing/Disable Ui", false)]
    public static void ShowUi(bool isShown)
    {
        DrovaneGuiManager.ForceDisableUi = !isShown;
        (GuiManager.Instance as DrovaneGuiManager)?.SetHUDActiveMarketing(isShown);
        // The frame counter is destroyed, not hidden, and showing the interface again does not
        // bring it back.
        if (!isShown)
            FpsCounter.Current?.Object.Destroy();
    }

    [DebugMenu("Marketing/Enable Controls Ui", true)]
    [DebugMenu("Marketing/Disable Controls Ui", false)]
    public static void ShowControls(bool isShown)
    {
        DrovaneGuiManager.ForceDisableControls = !isShown;
        (GuiManager.Instance as DrovaneGuiManager)?.SetControlsActive(isShown);
    }
}
