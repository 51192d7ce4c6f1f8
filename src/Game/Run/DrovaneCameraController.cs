using Drovane.Kit;

namespace Drovane.Run;

/// <summary>The camera of a run, with the shakes that have names.</summary>
public sealed class DrovaneCameraController : CameraController
{
    [Authored("When the tower trembles: strength, seconds, and how fast it calms down.")]
    public List<float> CataclysmScreenShakeProperties { get; init; } = [0.25f, 0.5f, 1f];
    [Authored("The light that comes with it.")] public Color FlashColor { get; init; } = Color.White;
    [Authored("Seconds of that light.")] public float FlashDuration { get; init; } = 0.2f;
    [Authored("How much it hides.")] public float FlashAlpha { get; init; } = 1f;
    [Authored("When heavy boots land: strength, seconds, and how fast it calms down.")]
    public List<float> ShockwaveBootsShakeProperties { get; init; } = [0.15f, 0.25f, 1f];

    public void CataclysmShake()
    {
        Shake(CataclysmScreenShakeProperties);
        Bus.Raise(new ScreenFlash(FlashColor, FlashDuration, FlashAlpha));
    }

    /// <summary>Never disturbs another shake.</summary>
    public void ShockwaveBootsShake()
    {
        if (!IsShaking)
            Shake(ShockwaveBootsShakeProperties);
    }

    private void Shake(List<float> shake) => Shake(shake[0], shake[1], shake[2]);
}
