namespace Drovane.Run.Hazards;

public enum BehaviourType
{
    Disable = 0,
    Destroy = 1,
}

/// <summary>Goes away, or takes something away, when it is touched.</summary>
public class DestroyOnTouch : Component
{
    [Authored("Whose touch counts.")] public LayerMask ContactMask { get; init; }

    [Authored("Switches off or destroys.")] public BehaviourType BehaviourType { get; init; }

    [Authored("What goes.", Required = true)] public SceneObject ObjectToDestroyOrDisable { get; init; } = null!;

    [Authored("Appears in its place.")] public SceneObject? EffectPrefab { get; init; }

    protected override void OnCreated() => S.PoolManager?.CreatePoolIfNotExists(EffectPrefab, 5, allowGrow: true);

    protected override void OnTouchBegin(Collider other) => Answer(other);

    protected void Answer(Collider other)
    {
        if (!ContactMask.Has(other.Object.Layer))
            return;

        if (EffectPrefab is not null)
            S.PoolManager?.GetPool(EffectPrefab.Name)?.Spawn(Position);
        if (BehaviourType == BehaviourType.Destroy)
            ObjectToDestroyOrDisable.Destroy();
        else
            ObjectToDestroyOrDisable.Active = false;
    }
}

/// <summary>The same a moment later.</summary>
public sealed class DelayedDestroyOnTouch : DestroyOnTouch
{
    public enum DelayTypes
    {
        FPS = 0,
        Time = 1,
    }

    [Authored("Counts frames or time.")] public DelayTypes DelayType { get; init; }

    [Authored("Frames until then.")] public int FpsDelayCount { get; init; }

    [Authored("Seconds until then.")] public float TimeDelay { get; init; }

    protected override void OnTouchBegin(Collider other) => Run(AnswerLater(other));

    private IEnumerator<Wait> AnswerLater(Collider other)
    {
        if (DelayType == DelayTypes.Time)
            yield return Wait.Seconds(TimeDelay);
        for (var left = DelayType == DelayTypes.FPS ? FpsDelayCount : 0; left > 0; left--)
            yield return Wait.EndOfFrame;

        Answer(other);
    }
}
