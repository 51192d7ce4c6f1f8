namespace Drovane.Screens.Run;

public sealed class CoreSelectStartPerkView : PerkChoiceView<CoreSelectStartPerkViewModel>
{
    public override void OnOpen()
    {
        base.OnOpen();
        Machine.Init(Context!.PerkSource);
    }
}
