namespace Drovane.Views;

/// <summary>One line of an upgrade's result, on paper. Shortly after it is shown, the old value counts up to the new one.</summary>
public sealed class UpgradedStatView : ViewBase<UpgradedStatViewModel>
{
    private const float CountSeconds = 0.6f;

    private double _countsFrom;

    [Authored("How long the old value is seen.")] public float DelaySeconds { get; init; } = 0.6f;

    public override void SetContext(object? context)
    {
        if (context != Context)
            _countsFrom = Time.Real + DelaySeconds;
        base.SetContext(context);
    }

    public void StartStatAnimation() => _countsFrom = Math.Min(_countsFrom, Time.Real);

    protected override void OnUpdate(float seconds)
    {
        if (Context is not { } stat || stat.CurrentValue == stat.NewValue || Time.Real < _countsFrom)
            return;

        var share = Math.Min(1d, (Time.Real - _countsFrom) / CountSeconds);
        stat.CurrentValue = stat.OldValue + (long)((stat.NewValue - stat.OldValue) * share);
        UpdateBindings();
    }
}
