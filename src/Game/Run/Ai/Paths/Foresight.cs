namespace Drovane.Run.Ai;

/// <summary>Plays the next moment through in its head for a few ways of moving, and takes the one that gets hit least.</summary>
internal sealed class Foresight(RoomMap map, DangerWatch watch)
{
    private const float Step = 0.05f;
    private const int Steps = 14;
    private const float RunSpeed = 6.5f;
    private const float JumpSpeed = 18.4f;
    private const float Gravity = 52f;

    // Between two ways that are as safe, the one it is on already: or it would tremble on the spot.
    private const float Habit = 0.5f;

    private static readonly Vector2 Body = new(1f, 1.3f);

    // Steps until the jump; most are without one.
    private static readonly (float X, int JumpAt)[] Ways =
        [(0f, -1), (-1f, -1), (1f, -1), (0f, 4), (-1f, 4), (1f, 4), (0f, 0), (-1f, 0), (1f, 0)];

    private float _lastX;

    /// <summary>The wanted move if nothing is in its way.</summary>
    public Move Correct(Move wanted, Vector2 feet, float rising, bool isGrounded)
    {
        var least = Risk(wanted.X, wanted.Jump ? 0 : -1, feet, rising, isGrounded) - Habit;
        if (least <= 0f)
            return wanted;

        var best = wanted;
        foreach (var (x, jumpAt) in Ways)
        {
            var risk = Risk(x, jumpAt, feet, rising, isGrounded) - (x == _lastX ? Habit : 0f);
            if (risk < least)
                (best, least) = (new(x, Jump: jumpAt == 0 || !isGrounded, Down: false), risk);
        }
        _lastX = best.X;
        return best;
    }

    // What hits soon counts more: for the rest there is time to think again.
    private float Risk(float x, int jumpAt, Vector2 feet, float rising, bool isGrounded)
    {
        var risk = 0f;
        for (var step = 0; step < Steps; step++)
        {
            if (step == jumpAt && isGrounded)
                rising = JumpSpeed;
            isGrounded = Advance(ref feet, ref rising, x);
            var body = BodyAt(feet);
            foreach (var danger in watch.Dangers)
                if (danger.Area.Moved(danger.Velocity * (watch.Age + (step + 1) * Step)).Meets(body))
                    risk += Steps - step;
        }
        return risk;
    }

    /// <summary>Whether it stands on something afterwards.</summary>
    private bool Advance(ref Vector2 feet, ref float rising, float x)
    {
        var aside = feet with { X = feet.X + x * RunSpeed * Step };
        if (!map.IsInWall(BodyAt(aside).Grown(-0.15f)))
            feet = aside;

        var ground = map.Below(feet)?.Y ?? float.NegativeInfinity;
        var next = feet with { Y = feet.Y + (rising - Gravity * Step / 2f) * Step };
        rising -= Gravity * Step;
        if (next.Y <= ground)
        {
            (feet.Y, rising) = (ground, 0f);
            return true;
        }
        if (next.Y > feet.Y && map.IsInWall(BodyAt(next).Grown(-0.15f)))
            rising = 0f;
        else
            feet = next;
        return false;
    }

    private static Box BodyAt(Vector2 feet) => Box.Around(feet + new Vector2(0f, Body.Y / 2f), Body);
}
