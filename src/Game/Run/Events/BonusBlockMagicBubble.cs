using Drovane.Run.Effects;

namespace Drovane.Run.Events;

/// <summary>Lets out a soap bubble.</summary>
public sealed class BonusBlockMagicBubble : BonusBlockBase
{
    protected override void OnReleased(SceneObject spawned) => spawned.Get<MagicBubbleWithGravity>()?.ResetBubble();
}
