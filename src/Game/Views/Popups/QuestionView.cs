namespace Drovane.Views;

/// <summary>What is asked before something is paid, left or lost.</summary>
public abstract class QuestionViewModel : ViewModelBase
{
    /// <summary>A press too many must not say yes: something would be lost, or the same was bought just now.</summary>
    public bool StartsOnNo { get; set; }
}

public abstract class QuestionView<TModel> : ViewBase<TModel> where TModel : QuestionViewModel
{
    [Authored("The answer that changes nothing. The focus may begin there.")] public Widget? No { get; init; }

    protected override bool IsQuestion => true;

    protected override Widget? WantedFocus =>
        Context is { StartsOnNo: true } || MainButton is Button { SpendsUnasked: true } ? No : base.WantedFocus;
}
