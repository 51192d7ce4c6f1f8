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
