namespace Drovane.Run.Effects;

/// <summary>A bubble that a room lets go of, on the hero's side. It rises and sinks again.</summary>
public sealed class MagicBubbleWithGravity : Bubble
{
    [Authored("Tenths of a unit a second that it gains downwards each second.")] public float GravityStrength { get; init; }

    [Authored("Seconds until it bursts.")] public float Seconds { get; init; } = 5f;

    [Authored("Shots that burst it; 0 for one that stands them all.")] public int HitsEndured { get; init; }

    [Authored("Percent of a right angle by which it may start aslant.")] public float RandomnessInXDirection { get; init; }

    public void ResetBubble()
    {
        if (DrovaneLevelManager.Player is not { } hero)
            return;

        var (sin, cos) = MathF.SinCos(Rng.Range(-1f, 1f) * RandomnessInXDirection / 100f * MathF.PI / 2f);
        Blow(hero, new(sin, cos), HitsEndured, Seconds);
    }

    protected override void OnEnabled() => ResetBubble();

    protected override void OnUpdate(float seconds)
    {
        Velocity -= Vector2.UnitY * (GravityStrength / 10f * seconds);
        base.OnUpdate(seconds);
    }

    protected override void Meet(Collider shot)
    {
        if (Sides.Swallow(shot) && HitsEndured > 0)
            CountHit();
    }
}
