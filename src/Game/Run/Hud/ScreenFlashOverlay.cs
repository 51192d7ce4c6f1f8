using Drovane.Kit;

namespace Drovane.Run.Hud;

/// <summary>Lights up the whole screen for a moment.</summary>
public sealed class ScreenFlashOverlay : Component, IHear<ScreenFlash>
{
    private float _seconds;
    private float _left;
    private float _alpha;

    [Authored("Covers the screen.", Required = true)] public Panel? Light { get; init; }

    void IHear<ScreenFlash>.Hear(in ScreenFlash flash)
    {
        _seconds = flash.Seconds;
        _left = flash.Seconds;
        _alpha = flash.Alpha;
        Light!.Color = flash.Color;
        Light.Visible = true;
    }

    protected override void OnUpdate(float seconds)
    {
        if (_left <= 0f)
            return;

        _left -= Time.RealDelta;
        Light!.Alpha = _alpha * MathF.Max(_left / _seconds, 0f);
        Light.Visible = _left > 0f;
    }
}
