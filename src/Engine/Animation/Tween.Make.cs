namespace Drovane.Engine;

// The kinds of tween. Components are looked up once, here.
public abstract partial class Tween
{
    private static readonly Channel<SceneObject, Vector2> Place = new(static o => o.Position, static (o, v) => o.Position = v,
        Vector2.Lerp);
    private static readonly Channel<SceneObject, Vector2> LocalPlace =
        new(static o => o.LocalPosition, static (o, v) => o.LocalPosition = v, Vector2.Lerp);
    private static readonly Channel<SceneObject, Vector2> Size = new(static o => o.LocalScale, static (o, v) => o.LocalScale = v,
        Vector2.Lerp);
    private static readonly Channel<SceneObject, float> Angle = new(static o => o.LocalRotation, static (o, v) => o.LocalRotation = v,
        float.Lerp);
    private static readonly Channel<SceneObject, float> ShortAngle =
        Angle with { Aim = static (from, to) => from + MathF.IEEERemainder(to - from, 360f) };
    private static readonly Channel<IFaded, float> Alpha = new(static c => c.Alpha, static (c, v) => c.Alpha = v, float.Lerp);
    private static readonly Channel<ITinted, float> TintAlpha =
        new(static c => c.Color.A, static (c, v) => c.Color = c.Color.WithAlpha(v), float.Lerp);
    private static readonly Channel<ITinted, Color> Colour = new(static c => c.Color, static (c, v) => c.Color = v, Color.Lerp);
    private static readonly Channel<IFilled, float> Share = new(static c => c.Fill, static (c, v) => c.Fill = v, float.Lerp);

    /// <summary>To a place in the world or on the canvas.</summary>
    public static Tween Move(SceneObject o, Vector2 to, float seconds) => Of(o, o, Place, to, seconds);

    public static Tween MoveLocal(SceneObject o, Vector2 to, float seconds) => Of(o, o, LocalPlace, to, seconds);

    /// <summary>By that much, from wherever it stands or is laid out.</summary>
    public static Tween Shift(SceneObject o, Vector2 by, float seconds) => Start(new ShiftTween(o, by, seconds));

    public static Tween Scale(SceneObject o, Vector2 to, float seconds) => Of(o, o, Size, to, seconds);

    public static Tween Scale(SceneObject o, float to, float seconds) => Scale(o, new Vector2(to), seconds);

    /// <summary>To its own rotation of that many degrees, the shorter way round; or as many turns as the number says.</summary>
    public static Tween Turn(SceneObject o, float degrees, float seconds, bool past360 = false) =>
        Of(o, o, past360 ? Angle : ShortAngle, degrees, seconds);

    /// <summary>To an alpha, of the widget or else of the drawing.</summary>
    public static Tween Fade(SceneObject o, float to, float seconds) => o.Get<IFaded>() is { } faded
        ? Of(o, faded, Alpha, to, seconds)
        : Of(o, o.Require<ITinted>(), TintAlpha, to, seconds);

    public static Tween Tint(SceneObject o, Color to, float seconds) => Of(o, o.Require<ITinted>(), Colour, to, seconds);

    public static Tween Fill(SceneObject o, float to, float seconds) => Of(o, o.Require<IFilled>(), Share, to, seconds);

    /// <summary>Trembles about its place, less and less.</summary>
    /// <param name="strength">How far the first swing goes.</param>
    /// <param name="vibrato">Swings a second.</param>
    /// <param name="randomness">Degrees by which each swing may leave the line of the last.</param>
    public static Tween Shake(SceneObject o, float seconds, float strength, int vibrato = 10, float randomness = 90f) =>
        Start(new ShakeTween(o, seconds, strength, vibrato, randomness));

    /// <summary>Any number. It belongs to no object, so it runs on game time unless told otherwise.</summary>
    public static Tween Value(Func<float> get, Action<float> set, float to, float seconds) =>
        Of(null, (get, set), Pair<float>.With(float.Lerp), to, seconds);

    public static Tween Value(Func<Vector2> get, Action<Vector2> set, Vector2 to, float seconds) =>
        Of(null, (get, set), Pair<Vector2>.With(Vector2.Lerp), to, seconds);

    public static Tween Value(Func<Color> get, Action<Color> set, Color to, float seconds) =>
        Of(null, (get, set), Pair<Color>.With(Color.Lerp), to, seconds);

    /// <summary>Several tweens one after the other or together.</summary>
    public static TweenRow Row() => Start(new TweenRow());

    private static ValueTween<TOwner, T> Of<TOwner, T>(
        SceneObject? target, TOwner owner, Channel<TOwner, T> channel, T to, float seconds) =>
        Start(new ValueTween<TOwner, T>(target, owner, channel, to, seconds));

    private static T Start<T>(T tween) where T : Tween
    {
        Motion.Add(tween);
        return tween;
    }

    private static class Pair<T>
    {
        private static Channel<(Func<T> Get, Action<T> Set), T>? _channel;

        public static Channel<(Func<T> Get, Action<T> Set), T> With(Func<T, T, float, T> mix) =>
            _channel ??= new(static o => o.Get(), static (o, v) => o.Set(v), mix);
    }
}
