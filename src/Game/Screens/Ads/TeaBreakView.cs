namespace Drovane.Screens.Ads;

/// <summary>What the hotel has instead of ads: a kettle comes to the boil and tells a riddle meanwhile.</summary>
public sealed class TeaBreakView : ViewBase<TeaBreakViewModel>
{
    [Authored("Fills as the water warms.")] public Bar? Heat { get; init; }

    public override void OnOpen()
    {
        base.OnOpen();
        Audio.Play("TeaBreakStart");
    }

    protected override void OnUpdate(float seconds)
    {
        base.OnUpdate(seconds);
        if (Context is not { } kettle || IsClosing)
            return;

        var hasChanged = kettle.Warm(Time.RealDelta);
        Heat?.Value = kettle.Heat;
        if (!hasChanged)
            return;

        UpdateBindings();
        Audio.Play(kettle.IsBoiling ? "TeaBreakWhistle" : kettle.IsSimmering ? "TeaBreakRattle" : "TeaBreakBubble");
        if (kettle.IsBoiling)
            TakeFocus(MainButton);
    }
}
