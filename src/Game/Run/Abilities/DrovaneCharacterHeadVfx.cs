namespace Drovane.Run.Abilities;

/// <summary>Under water its breath is seen.</summary>
public sealed class DrovaneCharacterHeadVfx : Component
{
    [Authored("The bubbles, switched off.", Required = true)] public SceneObject HeadBubbleVfx { get; init; } = null!;

    protected override void OnStart() => HeadBubbleVfx.Active = DrovaneLevelManager.Instance is { DrovaneLevel.IsUnderwaterLevel: true };
}
