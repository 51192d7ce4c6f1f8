using Drovane.Services;

namespace Drovane.Views;

/// <summary>Game time stands still while the view that carries it is shown.</summary>
public sealed class ViewFreezeTime : Component, IPauseProvider
{
    public bool IsPaused => true;

    public float RequestedTimeScale => 1f;

    protected override void OnEnabled() => S.PauseService?.RegisterPauseProvider(this);

    protected override void OnDisabled() => S.PauseService?.UnregisterPauseProvider(this);
}
