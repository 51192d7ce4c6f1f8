/*
 * Gives the bot an imperfect picture of the enemies, projectiles and warning marks around it. Look
 * refills Dangers at most once per glance; until then the old list stands, and Age tells how stale
 * it is. Everything passes through Notice, which drops some dangers and shifts the others by
 * chance.
 */
using Drovane.Kit;
using Drovane.Run;
using Drovane.Run.Ai;

namespace Drovane.Autoplay;

/// <summary>Something that hurts, as it was seen: where, and how it moved.</summary>
internal readonly record struct Danger(Box Area, Vector2 Velocity);

/// <summary>Looks around now and then, as a person does: late, not at everything, and not exactly.</summary>
internal sealed class DangerWatch(BotSkill skill)
{
    private const float Sight = 10f;

    private static readonly LayerMask Thrown = LayerMask.Of("EnemyProjectiles");

    private readonly Collider[] _near = new Collider[48];
    private readonly List<WarnMark> _marks = [];
    /// <summary>
    /// Makes the first look pass the glance check, as Age is then infinite.
    /// </summary>
    private double _lookedAt = double.NegativeInfinity;

    /// <summary>What it noticed in its last look.</summary>
    public List<Danger> Dangers { get; } = [];

    /// <summary>Seconds since then.</summary>
    public float Age => (float)(Time.Now - _lookedAt);

    public void Look(Vector2 from)
    {
        if (Age < skill.GlanceSeconds)
            return;

        _lookedAt = Time.Now;
        Dangers.Clear();
        foreach (var enemy in DrovaneLevelManager.Instance!.Enemies)
            if (enemy.Object.ActiveInScene && Vector2.Distance(enemy.Position, from) < Sight)
                Notice(enemy.Controller.Bounds, VelocityOf(enemy.Controller));

        var count = Physics.Overlap(from, Sight, Thrown, _near);
        // The projectile's own velocity comes first, then that of a body, then that of a
        // controller above it.
        for (var i = 0; i < count; i++)
            Notice(_near[i].Bounds, _near[i].GetAbove<ProjectileBase>()?.Velocity ?? _near[i].Get<Body>()?.Velocity ?? VelocityOf(_near[i].GetAbove<Controller>()));

        _marks.Clear();
        Scenes.FindAll(_marks);
        foreach (var mark in _marks)
            Notice(Box.Around(mark.Position, new(mark.Radius * 2f)), default);
    }

    /// <summary>
    /// On the ground the vertical speed is left out, so a walking enemy is not expected to sink or
    /// rise.
    /// </summary>
    private static Vector2 VelocityOf(Controller? body) => body is null ? default : body.State.IsGrounded ? body.Speed with { Y = 0f } : body.Speed;

    private void Notice(Box area, Vector2 velocity)
    {
        // Each look rolls anew, so a danger missed now may be noticed at the next glance.
        if (Rng.Value < skill.Attention)
            Dangers.Add(new(area.Moved(new(Rng.Range(-skill.Blur, skill.Blur), Rng.Range(-skill.Blur, skill.Blur))), velocity));
    }
}
