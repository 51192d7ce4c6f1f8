using Drovane.Screens.Buying;

namespace Drovane.Screens.Modes;

public sealed class TrialDetailsView : ViewBase<TrialDetailsViewModel>
{
    public override void SetContext(object? context)
    {
        base.SetContext(context);
        Context!.Action.ShowOn((ButtonBuy)MainButton!);
    }
}
