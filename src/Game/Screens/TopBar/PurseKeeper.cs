using Drovane.Screens.Rewards;

namespace Drovane.Screens.TopBar;

/// <summary>A purse waits for its coins to land. Where none come, it shows the truth all the same after a while.</summary>
public sealed class PurseKeeper : Component
{
    // Longer than any flight.
    private const float PatienceSeconds = 2.5f;

    private float _waited;

    [Authored("The number that is held.")] public Counter? Counter { get; init; }
    [Authored("Or the bar.")] public Bar? Bar { get; init; }

    private bool IsBehind => Counter is { IsBehind: true } || (Bar is { IsMoving: false } && Bar.Shown != Bar.Value);

    protected override void OnUpdate(float seconds)
    {
        // What is being revealed there flies afterwards.
        if (!IsBehind || S.ViewManager.IsOpen<OpenRewardsView>())
        {
            _waited = 0f;
            return;
        }

        _waited += Time.RealDelta;
        if (_waited < PatienceSeconds)
            return;

        _waited = 0f;
        Ui.Release(Bar?.Hold ?? Counter!.Hold);
        Counter?.Release();
    }
}
