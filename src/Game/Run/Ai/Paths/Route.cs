namespace Drovane.Run.Ai;

/// <summary>What to press now to get from one ledge to the next.</summary>
internal static class Route
{
    private const float Near = 0.35f;

    public static Move Take(Vector2 feet, bool isGrounded, Ledge on, Ledge next)
    {
        var up = next.Y - feet.Y;
        // Whoever lets go early falls short.
        if (!isGrounded)
            return new(Towards(feet.X, LandingX(feet, next)), Jump: up > -0.5f || feet.X < next.Left || feet.X > next.Right, Down: false);

        if (up > 0.1f)
        {
            var start = TakeoffX(feet, on, next);
            return MathF.Abs(feet.X - start) > Near ? new(Towards(feet.X, start), false, false)
                : new(Towards(feet.X, LandingX(feet, next)), Jump: true, Down: false);
        }

        var isBelow = feet.X > next.Left && feet.X < next.Right;
        if (isBelow && on.IsPlank)
        {
            // A whole body must fit beside what stands below, or it comes to rest on that.
            var aside = Towards(feet.X, next.Clamp(feet.X));
            return new(aside, false, Down: aside == 0f);
        }

        // Walks off the nearer edge, and jumps where a gap lies beyond it.
        var edge = next.Middle > on.Middle ? on.Right : on.Left;
        if (next.Left < on.Left != next.Right > on.Right)
            edge = next.Left < on.Left ? on.Left : on.Right;
        if (edge == on.Right ? on is { IsRightShut: true, IsLeftShut: false } : on is { IsLeftShut: true, IsRightShut: false })
            edge = edge == on.Right ? on.Left : on.Right;
        var side = edge == on.Right ? 1f : -1f;
        var mustJump = on.Gap(next) > 0.6f && MathF.Abs(feet.X - edge) < 0.25f;
        return new(side, mustJump, false);
    }

    public static float Towards(float from, float to) => MathF.Abs(to - from) < 0.1f ? 0f : MathF.Sign(to - from);

    private static float LandingX(Vector2 feet, Ledge next)
    {
        // Beside a solid ledge one rises first and turns in above its edge.
        if (!next.IsPlank && feet.Y < next.Y)
            return feet.X <= next.Left ? next.Left - 0.45f : feet.X >= next.Right ? next.Right + 0.45f : feet.X;

        return next.Clamp(feet.X);
    }

    private static float TakeoffX(Vector2 feet, Ledge on, Ledge next)
    {
        // What stands on the same ledge touches it; a body can't get as far as its edge.
        if (on.Gap(next) > 0.1f)
            return on.Clamp(next.Middle);
        if (next.IsPlank)
            return on.Clamp(next.Clamp(feet.X));

        var (left, right) = (next.Left - 0.8f, next.Right + 0.8f);
        var leftLacks = next.IsLeftShut ? float.PositiveInfinity : MathF.Max(0f, on.Left - left);
        var rightLacks = next.IsRightShut ? float.PositiveInfinity : MathF.Max(0f, right - on.Right);
        return leftLacks < rightLacks || (leftLacks == rightLacks && MathF.Abs(feet.X - left) < MathF.Abs(feet.X - right)) ? left : right;
    }
}

/// <summary>Keys held in this step.</summary>
internal readonly record struct Move(float X, bool Jump, bool Down);
