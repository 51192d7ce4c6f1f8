namespace Drovane.Kit;

/// <summary>Throws up whoever touches its area.</summary>
public class JumpPad : Component
{
    [Authored("Upward speed it gives.")] public float Force { get; set; } = 25f;

    protected override void OnTouchBegin(Collider other)
    {
        // Only whoever comes down on it: nobody is caught on the way up past it.
        if (other.Object.GetAbove<Controller>() is { Speed.Y: <= 0f } controller)
            controller.SetForceVertical(Force);
    }
}
