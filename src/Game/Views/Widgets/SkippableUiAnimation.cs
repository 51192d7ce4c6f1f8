/*
 * Gives a click one of two meanings, depending on whether the sequencer is playing. While it
 * plays, the click only skips to the end; otherwise it may close the top view, and it calls
 * ClickAfterSkip.
 */
namespace Drovane.Views;

/// <summary>On what fills the screen during an animation: a click jumps to its end, the next one goes on.</summary>
public sealed class SkippableUiAnimation : Component
{
    [Authored("What is skipped.", Required = true)] public UiAnimationSequencer? Sequencer { get; init; }
    [Authored("A click when nothing plays closes the view.")] public bool CloseTopViewOnNextClick { get; init; }
    [Authored("The numbers below it jump to their end too.")] public SceneObject? Counters { get; init; }
    [Authored("What a click calls when nothing plays.")] public Action? ClickAfterSkip { get; set; }

    protected override void OnClick(PointerEvent e)
    {
        // Without a sequencer a click does nothing at all, not even ClickAfterSkip.
        if (!Sequencer.Exists())
            return;

        if (Sequencer.IsPlaying)
        {
            Skip(Sequencer);
            return;
        }

        // A view that is still opening isn't closed, but ClickAfterSkip is called all the same.
        if (CloseTopViewOnNextClick && Object.GetAbove<IViewBase>()?.GetTopLevelView() is { IsOpening: false } view)
            view.Close();
        ClickAfterSkip?.Invoke();
    }

    private void Skip(UiAnimationSequencer sequencer)
    {
        sequencer.Skip();
        // Comes before the counters finish, so that a value bound to a counter has arrived when it
        // jumps to its end.
        UiBinder.UpdateAllBinders();
        var counters = new List<Counter>();
        Counters?.GetAllBelow(counters);
        foreach (var counter in counters)
            counter.Finish();
    }
}
