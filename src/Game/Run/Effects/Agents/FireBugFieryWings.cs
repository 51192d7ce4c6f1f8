using Drovane.Run.Abilities;

namespace Drovane.Run.Effects;

/// <summary>Wings that are seen while their fighter is in the air, and a moment longer.</summary>
public sealed class FireBugFieryWings : Component
{
    private CharacterJump? _jump;

    [Authored("What is shown.")] public List<SceneObject> Wings { get; init; } = [];

    protected override void OnEnabled()
    {
        _jump = GetAbove<CharacterJump>();
        _jump?.OnJumpingOrJustLandedStatusChanged += SetState;
        SetState(false);
    }

    protected override void OnDisabled() => _jump?.OnJumpingOrJustLandedStatusChanged -= SetState;

    private void SetState(bool isShown)
    {
        foreach (var wing in Wings)
            wing.Active = isShown;
    }
}
