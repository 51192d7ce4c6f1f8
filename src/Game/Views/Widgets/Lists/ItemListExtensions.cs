namespace Drovane.Views;

public static class ItemListExtensions
{
    /// <summary>Plays the way to a state on every cell that is a view.</summary>
    /// <param name="oneByOne">Steps that wait for a blocker wait for the cell before.</param>
    public static void SetStateOfAllItems(this ItemList list, string state, bool oneByOne = false)
    {
        UiAnimationSequencer? before = null;
        for (var i = 0; i < list.Count; i++)
        {
            if (list.Cell(i)?.Get<IViewBase>() is not { } view)
                continue;

            if (view.UiAnimationSequencer is { } sequencer)
            {
                sequencer.Blocker = oneByOne ? before : null;
                before = sequencer;
            }
            view.ResetState(state);
        }
    }
}
