using System.Runtime.CompilerServices;

namespace Drovane.Engine;

/// <summary>A point, circle or box on its way along a line.</summary>
internal readonly struct Sweep
{
    // Stands for the endless slope of a way along an axis.
    private const float Steep = 1e12f;
    private const float Straight = 1e-6f;

    // Whatever is only just touched must lie within the way, however it is rounded.
    private const float Margin = 0.01f;

    public readonly Vector2 From;
    public readonly Vector2 Direction;
    public readonly float Length;

    /// <summary>One divided by the direction.</summary>
    public readonly Vector2 Per;

    /// <summary>Half the size of the upright box around what moves.</summary>
    public readonly Vector2 Half;

    // Of the box itself, before it was turned. A circle has no direction.
    private readonly Vector2 _half;
    private readonly Vector2 _right;
    private readonly bool _isUprightBox;

    /// <summary>A point, or a circle.</summary>
    public Sweep(Vector2 from, Vector2 direction, float length, float radius) : this(from, direction, length)
    {
        Half = new(radius);
        _isUprightBox = radius == 0f;
    }

    /// <summary>A box, turned by degrees.</summary>
    public Sweep(Vector2 centre, Vector2 size, float turn, Vector2 direction, float length) : this(centre, direction, length)
    {
        _isUprightBox = turn % 180f == 0f;
        var (sin, cos) = _isUprightBox ? (0f, 1f) : MathF.SinCos(turn * (MathF.PI / 180f));
        _half = size / 2f;
        _right = new(cos, sin);
        Half = _isUprightBox ? _half : Mover.Bounds.Size / 2f;
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private Sweep(Vector2 from, Vector2 direction, float length)
    {
        From = from;
        if (direction == Vector2.Zero)
            direction = Vector2.UnitX;
        else
            Length = MathF.Max(length, 0f);
        direction = Vector2.Normalize(direction);
        Direction = new(MathF.Abs(direction.X) < Straight ? 0f : direction.X, MathF.Abs(direction.Y) < Straight ? 0f : direction.Y);
        Per = new(Direction.X == 0f ? Steep : 1f / Direction.X, Direction.Y == 0f ? Steep : 1f / Direction.Y);
    }

    /// <summary>The upright box around all places that it comes to.</summary>
    public Box Way
    {
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        get
        {
            var to = From + Direction * Length;
            var half = Half + new Vector2(Margin);
            return new(Vector2.Min(From, to) - half, Vector2.Max(From, to) + half);
        }
    }

    // PERF: made only for what is no upright box, which is little.
    private Piece Mover => _right == Vector2.Zero ? Piece.Circle(From, Half.X) : Piece.Box(From, _half, _right);

    /// <summary>Whether and where it meets a collider.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public bool Meets(Collider collider, out Hit hit)
    {
        if (!Enter(collider, out var distance, out var normal))
        {
            hit = default;
            return false;
        }

        hit = new Hit
        {
            Collider = collider,
            Centre = From + Direction * distance,
            IsWide = Half != Vector2.Zero,
            Normal = normal,
            Distance = distance,
            Fraction = Length > 0f ? distance / Length : 0f,
        };
        return true;
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private bool Enter(Collider collider, out float distance, out Vector2 normal)
    {
        if (_isUprightBox && collider.IsUprightBox)
            return Enter(collider.Bounds, out distance, out normal);

        (distance, normal) = (Length, default);
        var mover = Mover;
        var found = false;
        for (var i = 0; i < collider.PieceCount; i++)
        {
            var difference = Piece.Difference(collider.PieceAt(i), mover);
            if (!difference.Enter(Direction, distance, out var at, out var side))
                continue;

            distance = at;
            normal = side;
            found = true;
        }
        return found;
    }

    // Most of a room is upright boxes. The rules are those of Piece.Enter, without its corners.
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private bool Enter(in Box box, out float distance, out Vector2 normal)
    {
        var min = box.Min - Half - From;
        var max = box.Max + Half - From;
        // How far outside the nearer sides it begins.
        var x = MathF.Max(min.X, -max.X);
        var y = MathF.Max(min.Y, -max.Y);
        (distance, normal) = (0f, -Direction);
        if (x < -Piece.Skin && y < -Piece.Skin)
            return true;
        if ((Direction.X == 0f && x >= -Piece.Skin) || (Direction.Y == 0f && y >= -Piece.Skin))
            return false;

        var (nearX, farX) = Direction.X >= 0f ? (min.X, max.X) : (max.X, min.X);
        var (nearY, farY) = Direction.Y >= 0f ? (min.Y, max.Y) : (max.Y, min.Y);
        var enterX = nearX * Per.X;
        var enterY = nearY * Per.Y;
        var leave = MathF.Min(farX * Per.X, farY * Per.Y);
        distance = MathF.Max(enterX, enterY);
        if (leave < 0f || distance > leave || distance > Length)
            return false;

        if (distance >= 0f)
        {
            normal = enterX > enterY ? new(-MathF.Sign(Direction.X), 0f) : new(0f, -MathF.Sign(Direction.Y));
            return true;
        }

        // It touches a side already: only the way into it is barred.
        distance = 0f;
        normal = x > y ? new(min.X > -max.X ? -1f : 1f, 0f) : new(0f, min.Y > -max.Y ? -1f : 1f);
        return Vector2.Dot(normal, Direction) < 0f;
    }
}
