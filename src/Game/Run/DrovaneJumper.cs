using Drovane.Kit;

namespace Drovane.Run;

/// <summary>A jump pad that throws up only some.</summary>
public sealed class DrovaneJumper : JumpPad
{
    [Authored("Whom it throws up.")] public LayerMask JumpableMask { get; init; }

    [Authored("Plays as it throws.")] public ClipPlayer? Bounce { get; init; }

    protected override void OnTouchBegin(Collider other)
    {
        if (!JumpableMask.Has(other.Object.Layer))
            return;

        base.OnTouchBegin(other);
        Bounce?.Play();
    }
}
