using Drovane.Data;

namespace Drovane.Screens.Tutorial;

/// <summary>Points at a button and waits until it is pressed.</summary>
public sealed class TutorialActionTap(TutorialManager manager, TutorialData step) : TutorialAction(manager, step)
{
    public const string SkipIfNotFound = "SkipIfNotFound";
    public const string WaitIfNotFound = "WaitIfNotFound";

    private const float MaxWaitTime = 0.5f;
    private const float StepWaitTime = 0.25f;

    private TutorialButtonPressedListener? _listener;
    private TutorialUi? _layer;

    public Button? Target { get; private set; }

    public override void Start() => PointAsync().WrapErrors();

    public override void Release()
    {
        _listener?.Dispose();
        _layer.OrNull()?.Hide();
    }

    private static bool IsWorthAPress(Button? target) =>
        target is not (null or Toggle { On: true } or Buying.ButtonBuy { CanBuy: false } or { Can: false })
            && !TutorialUi.IsCovered(target);

    private async Task PointAsync()
    {
        var (marker, mode) = (TutorialStep.Param1, TutorialStep.Param4);
        if (mode == WaitIfNotFound)
            await WaitForMarkerAsync(marker, MaxWaitTime, StepWaitTime);
        if (!Used)
            return;

        Target = GetMarker(marker)?.Object.GetAbove<Button>();
        if (mode == SkipIfNotFound && !IsWorthAPress(Target))
            End();
        else if (Target is null)
        {
            S.Log.Error($"TutorialActionTap: could not find marker '{marker}'");
            Manager.ForceEndTutorial();
        }
        else
            Point(Target);
    }

    private void Point(Button target)
    {
        _listener = new(target, End);
        _layer = Manager.GetTutorialUi();
        _layer.Show(new(target, TutorialStep.Param3, TutorialStep.Param4)
            { ForcedEdge = Edges.Parse(TutorialStep.Param2), IsPressable = true });
    }
}
