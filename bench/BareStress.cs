namespace Drovane.Bench;

/// <summary>The stress scene without an engine: arrays, a grid for the walls, and nothing that could be changed by content.</summary>
internal sealed class BareStress
{
    private const float Seconds = 1f / 60f;
    private const float Gravity = -50f;

    private readonly Vector2[] _fighterAt = Places(StressScene.Fighters);
    private readonly Vector2[] _fighterSpeed = new Vector2[StressScene.Fighters];
    private readonly Vector2[] _shotAt = Places(StressScene.Shots);
    private readonly Vector2[] _shotSpeed = [.. Enumerable.Range(0, StressScene.Shots).Select(_ => Rng.Direction() * 9f)];
    private readonly Vector2[] _lootAt = Places(StressScene.Loot);
    private readonly Vector2[] _lootSpeed = new Vector2[StressScene.Loot];
    private readonly bool[] _walls = [.. from y in Enumerable.Range(0, RoomPlan.Height)
                                         from x in Enumerable.Range(0, RoomPlan.Width)
                                         select RoomPlan.IsWall(x, y)];

    public BareStress()
    {
        for (var i = 0; i < _fighterSpeed.Length; i++)
            _fighterSpeed[i] = new(3f, 0f);
    }

    public void Step()
    {
        Walk(_fighterAt, _fighterSpeed, 0.4f, 1.25f);
        Walk(_lootAt, _lootSpeed, 0.2f, 0.4f);
        Fly();
    }

    private void Walk(Vector2[] places, Vector2[] speeds, float half, float height)
    {
        for (var i = 0; i < places.Length; i++)
        {
            var (at, speed) = (places[i], speeds[i]);
            speed.Y = MathF.Max(speed.Y + Gravity * Seconds, -20f);
            var x = at.X + speed.X * Seconds;
            var side = x + MathF.Sign(speed.X) * half;
            if (IsWall(side, at.Y + 0.05f) || IsWall(side, at.Y + height))
                speed.X = -speed.X;
            else
                at.X = x;
            var y = at.Y + speed.Y * Seconds;
            if (speed.Y <= 0f && (IsWall(at.X - half, y) || IsWall(at.X + half, y)))
                (at.Y, speed.Y) = (MathF.Floor(y) + 1f, 0f);
            else if (speed.Y > 0f && IsWall(at.X, y + height))
                speed.Y = 0f;
            else
                at.Y = y;
            if (speed.Y == 0f && Rng.Chance(0.01))
                speed.Y = 18f;
            (places[i], speeds[i]) = (at, speed);
        }
    }

    private void Fly()
    {
        for (var i = 0; i < _shotAt.Length; i++)
        {
            var at = _shotAt[i] + _shotSpeed[i] * Seconds;
            _shotAt[i] = IsWall(at.X, at.Y) || HitsFighter(at) ? RoomPlan.AnyPlace() : at;
        }
    }

    private bool HitsFighter(Vector2 at)
    {
        foreach (var fighter in _fighterAt)
            if (MathF.Abs(fighter.X - at.X) < 0.55f && MathF.Abs(fighter.Y + 0.625f - at.Y) < 0.775f)
                return true;

        return false;
    }

    private bool IsWall(float x, float y) => _walls[(int)y * RoomPlan.Width + (int)x];

    private static Vector2[] Places(int count) => [.. Enumerable.Range(0, count).Select(_ => RoomPlan.AnyPlace())];
}
