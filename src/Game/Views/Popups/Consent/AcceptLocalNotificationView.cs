using Drovane.Model.Commands;

namespace Drovane.Views;

/// <summary>Asks whether the game may send reminders. Too soon after the last time it closes unseen.</summary>
public sealed class AcceptLocalNotificationView : ViewBase<EmptyViewModel>
{
    private const string Cooldown = "LocalNotification";

    public static bool MayAsk => S.PlayerModel.CooldownModel.HasCooledDown(Cooldown,
        S.GameData.GetConfig("LocalNotification.Cooldown", "15d"));

    public bool EnabledClicked { get; private set; }

    public override void OnOpen()
    {
        base.OnOpen();
        EnabledClicked = false;
        if (MayAsk)
            S.ModelCommandManager.Execute(new StartCooldownCommand(Cooldown));
        else
            ForceClose();
    }

    public void OnOkClicked()
    {
        if (IsClosing)
            return;

        EnabledClicked = true;
        Close();
    }
}
