namespace Drovane.Screens.Heroes;

/// <summary>One line of an upgrade's result. When the new value is out, the old one counts up to it.</summary>
public sealed class UpgradedStatView : ViewBase<StatLineViewModel>
{
    private const float CountSeconds = 0.6f;

    private float _counted;

    public override void SetContext(object? context)
    {
        if (context != Context && context is StatLineViewModel stat)
            (stat.CurrentValue, _counted) = (stat.OldValue, 0f);
        base.SetContext(context);
    }

    protected override void OnUpdate(float seconds)
    {
        base.OnUpdate(seconds);
        if (Context is not { } stat || stat.CurrentValue == stat.NewValue)
            return;

        _counted += seconds;
        var share = Math.Min(1f, _counted / CountSeconds);
        stat.CurrentValue = stat.OldValue + (int)((stat.NewValue - stat.OldValue) * (double)share);
        UpdateBindings();
    }
}
