namespace Drovane.Foundation;

/// <summary>Shows the time of day as the game takes it, which testers may have moved.</summary>
public sealed class WallClock : Component
{
    private static WallClock? _shown;

    private Label _text = null!;
    private long _second;

    /// <summary>Shows the clock, or puts it away.</summary>
    public static void Toggle()
    {
        if (_shown.Exists())
        {
            _shown.Object.Destroy();
            return;
        }

        var (root, text) = CornerText.Create("WallClock", 320f, static panel => panel.Bottom = 0f);
        _shown = root.Add(new WallClock { _text = text });
    }

    protected override void OnUpdate(float seconds)
    {
        var second = S.TimeService.GetUnixTimeSeconds();
        if (second == _second)
            return;

        _second = second;
        _text.Text = S.TimeService.GetLocalDateTime().ToString("s");
    }
}
