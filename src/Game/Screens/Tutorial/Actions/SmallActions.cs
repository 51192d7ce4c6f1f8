using Drovane.Data;
using Drovane.Model.Progression;

namespace Drovane.Screens.Tutorial;

/// <summary>After a restart the tutorial goes on behind this step.</summary>
public sealed class TutorialActionSave(TutorialManager manager, TutorialData step) : TutorialAction(manager, step)
{
    public override void Start()
    {
        End();
        Manager.SaveCurrentTutorial();
    }
}

/// <summary>Waits so many real seconds.</summary>
public sealed class TutorialActionWait(TutorialManager manager, TutorialData step) : TutorialAction(manager, step)
{
    public override void Start() => WaitAsync().WrapErrors();

    private async Task WaitAsync()
    {
        await Wait.Real(Seconds(TutorialStep.Param1));
        End();
    }
}

/// <summary>Waits for a marker, at most so many seconds, and goes on either way.</summary>
public sealed class TutorialActionWaitForMarker(TutorialManager manager, TutorialData step) : TutorialAction(manager, step)
{
    private const float UsualInterval = 0.25f;
    private const float IntervalForZero = 0.5f;

    public override void Start() => WaitAsync().WrapErrors();

    private async Task WaitAsync()
    {
        var interval = TutorialStep.Param3 == "" ? UsualInterval : Seconds(TutorialStep.Param3);
        await WaitForMarkerAsync(TutorialStep.Param1, Seconds(TutorialStep.Param2), interval > 0f ? interval : IntervalForZero);
        End();
    }
}

public sealed class TutorialActionSelectCharacter(TutorialManager manager, TutorialData step) : TutorialAction(manager, step)
{
    public override void Start()
    {
        S.ModelCommandManager.Execute(new SelectCharacterCommand(TutorialStep.Param1));
        End();
    }
}
