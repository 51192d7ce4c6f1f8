using Drovane.Screens.MainMenu;

namespace Drovane.DebugTools;

public sealed class ArenaPvPTestView : ViewBase<ArenaPvPTestViewModel>
{
    /// <summary>A match that began here leads back here.</summary>
    public const string Origin = "ArenaPvPDebug";

    public override bool NeedInitTopMenuBar => true;

    public override void OnOpen()
    {
        base.OnOpen();
        if (!DebugMenu.IsAllowed)
            Close();
    }

    [DebugMenu("Test/Arena", AutoClose = true)]
    public static void Open() => S.ViewManager.Open<ArenaPvPTestView>(new ArenaPvPTestViewModel());

    internal static void Register() => RunOrigin.Add(Origin, Open);
}
