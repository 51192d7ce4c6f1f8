namespace Drovane.Kit;

/// <summary>One thing that makes an event felt: a shake, a sound, a moment in slow motion.</summary>
public abstract class Feedback : Component
{
    public abstract void Play(Vector2 position, float intensity);
}

/// <summary>Plays all feedbacks on its object and below it.</summary>
public class FeedbackPlayer : Component
{
    private readonly List<Feedback> _feedbacks = [];

    protected override void OnCreated() => Object.GetAllBelow(_feedbacks, inactive: true);

    public virtual void Play(Vector2 position, float intensity = 1f)
    {
        foreach (var feedback in _feedbacks)
            if (feedback.Enabled)
                feedback.Play(position, intensity);
    }
}

/// <summary>Shakes the picture.</summary>
public sealed class ShakeFeedback : Feedback
{
    [Authored("Units to either side for each second that is left.")] public float Intensity { get; init; } = 0.5f;

    [Authored("How long.")] public float Seconds { get; init; } = 0.3f;

    public override void Play(Vector2 position, float intensity) =>
        LevelManager.Instance?.CameraController?.Shake(Intensity * intensity, Seconds, 1f);
}
