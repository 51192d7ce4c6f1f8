using Drovane.Kit;
using Drovane.Run.Ai;

namespace Drovane.Autoplay;

/// <summary>Sees which shot or announced blow is going to hit, and how to let it pass.</summary>
internal sealed class DangerWatch
{
    private const float Sight = 5f;
    private const float SecondsAhead = 0.8f;
    private const float SecondsToJump = 0.35f;
    private const float Width = 0.95f;
    private const float Steep = 0.7f;

    private static readonly LayerMask Danger = LayerMask.Of("EnemyProjectiles");

    private const float Beyond = 0.7f;

    private readonly Collider[] _near = new Collider[24];
    private readonly List<WarnMark> _marks = [];

    /// <summary>What to do now; null while nothing is about to hit.</summary>
    public Move? Avoid(Vector2 body, bool isGrounded) => AvoidBlow(body) ?? AvoidShot(body, isGrounded);

    private Move? AvoidBlow(Vector2 body)
    {
        _marks.Clear();
        Scenes.FindAll(_marks);
        foreach (var mark in _marks)
            if (Vector2.Distance(mark.Position, body) < mark.Radius + Beyond)
                return new(body.X < mark.Position.X ? -1f : 1f, Jump: false, Down: false);

        return null;
    }

    private Move? AvoidShot(Vector2 body, bool isGrounded)
    {
        var (first, velocity, miss) = (SecondsAhead, Vector2.Zero, Vector2.Zero);
        var count = Physics.Overlap(body, Sight, Danger, _near);
        for (var i = 0; i < count; i++)
        {
            if (_near[i].GetAbove<ProjectileBase>() is not { Velocity: var flight } shot || flight.LengthSquared() < 0.01f)
                continue;

            var way = body - shot.Position;
            var seconds = Vector2.Dot(way, flight) / flight.LengthSquared();
            var passes = way - flight * seconds;
            if (seconds >= 0f && seconds < first && passes.Length() < Width)
                (first, velocity, miss) = (seconds, flight, passes);
        }
        if (velocity == Vector2.Zero)
            return null;

        // Out from under what falls, over what comes level.
        if (MathF.Abs(velocity.Y) > MathF.Abs(velocity.X) * Steep)
            return new(miss.X < 0f ? -1f : 1f, Jump: false, Down: false);

        return isGrounded && first > SecondsToJump ? null : new(-MathF.Sign(velocity.X), Jump: true, Down: false);
    }
}
