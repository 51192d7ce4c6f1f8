namespace Drovane.Views;

/// <summary>The shade that lies below the topmost popup and takes the clicks beside it.</summary>
internal sealed class PopupScreenOverlay : Canvas
{
    private const float Darkness = 0.72f;
    private const float Seconds = 0.16f;

    private readonly Panel _panel = new() { Look = Assets.Get<Look>("Kit/Looks/Plain"), Color = Color.Ink, Inset = 0f };
    private float _goal;

    public PopupScreenOverlay() => TakesKeys = false;

    /// <summary>Lies below the view of that order; fades away if there is none.</summary>
    public void Show(int? order)
    {
        _goal = order is null ? 0f : Darkness;
        _panel.Touchable = order is not null;
        Order = order ?? Order;
        Object.Active |= order is not null;
    }

    protected override void OnCreated()
    {
        _panel.Alpha = 0f;
        new SceneObject("Panel", Object).Add(_panel);
    }

    protected override void OnUpdate(float seconds)
    {
        var step = Time.RealDelta * Darkness / Seconds;
        _panel.Alpha += Math.Clamp(_goal - _panel.Alpha, -step, step);
        if (_panel.Alpha <= 0f)
            Object.Active = false;
    }
}
