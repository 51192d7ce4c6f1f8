namespace Drovane.Kit;

/// <summary>Keeps its object with another one.</summary>
public class FollowTarget : Component
{
    [Authored("Whom it follows.")] public SceneObject? Target { get; set; }

    [Authored("Its place beside the target.")] public Vector2 Offset { get; set; }

    [Authored("Goes where the target goes.")] public bool FollowPosition { get; set; } = true;

    [Authored("Turns as the target turns.")] public bool FollowRotation { get; set; }

    [Authored("How fast it catches up; 0 is never behind.")] public float Smooth { get; set; }

    [Authored("Moves after everything else has moved.")] public bool Late { get; set; } = true;

    public bool IsFollowing { get; private set; } = true;

    public void StopFollowing() => IsFollowing = false;

    /// <summary>Goes to it at once and stays with it.</summary>
    public void GoWith(SceneObject target)
    {
        Target = target;
        Object.Position = target.Position + Offset;
    }

    protected override void OnUpdate(float seconds)
    {
        if (!Late)
            FollowNow(seconds);
    }

    protected override void OnLateUpdate(float seconds)
    {
        if (Late)
            FollowNow(seconds);
    }

    protected virtual void Follow(SceneObject target, float seconds)
    {
        var share = Smooth <= 0f ? 1f : 1f - MathF.Exp(-Smooth * seconds);
        if (FollowPosition)
            Position += (target.Position + Offset - Position) * share;
        if (FollowRotation)
            Rotation = target.Rotation;
    }

    private void FollowNow(float seconds)
    {
        if (IsFollowing && Target.Exists())
            Follow(Target, seconds);
    }
}
