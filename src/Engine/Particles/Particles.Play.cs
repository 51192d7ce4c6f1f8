/*
 * Emits, moves and ends the particles of one component. Play resets the clock and the seed; from
 * then on Step calls Move, which ages the particles, drops the dead ones and lets Emit bring new
 * ones by rate and by bursts. Add gives each its starting values from the component's own random
 * numbers. The live ones fill the first _count places of _particles, and what lies behind them is
 * left over and must not be read.
 */
using System.Runtime.CompilerServices;

namespace Drovane.Engine;

// Emission and movement.
public sealed partial class Particles
{
    // Long jumps ahead are made in steps of this length.
    private const float LongestStep = 1f / 30f;

    private Particle[] _particles = [];
    private int _count;
    private float _time;
    /// <summary>
    /// The part of a particle still owed by the rate, carried from step to step.
    /// </summary>
    private float _due;
    private bool _isReal;
    private uint _random = 1u;

    /// <summary>New ones still come.</summary>
    public bool IsEmitting { get; private set; }

    public bool IsPaused { get; private set; }

    /// <summary>New ones come or some still live.</summary>
    public bool IsPlaying => IsEmitting || _count > 0;

    /// <summary>How fast it plays.</summary>
    public float Pace { get; set; } = 1f;

    internal int Count => _count;

    /// <summary>Plays from the beginning, with all others below the object if wanted.</summary>
    public void Play(bool below = true)
    {
        if (below)
            foreach (var child in Object.ChildList)
                PlayBelow(child);
        (IsEmitting, IsPaused) = (true, false);
        (_time, _due) = (0f, 0f);
        // Starts at 1 because the shifts in Chance would turn a zero into zero for ever.
        _random = (uint)Rng.Source.Next(1, int.MaxValue);
        // A prewarmed loop runs through one whole cycle at once. Otherwise the bursts at time 0
        // are set off here, since Emit leaves out the start of its span.
        if (Prewarm && Loop)
            Advance(Seconds);
        else
            Burst(-1f, 0f);
    }

    /// <summary>No new ones come; the live ones end by themselves.</summary>
    public void Stop() => IsEmitting = false;

    public void Pause() => IsPaused = true;

    /// <summary>Removes all at once.</summary>
    public void Clear() => _count = 0;

    /// <summary>Jumps ahead.</summary>
    public void Advance(float seconds)
    {
        // 0.05 seconds become one step of 1/30 and one of about 0.017.
        for (; seconds > 0f; seconds -= LongestStep)
            Move(MathF.Min(seconds, LongestStep));
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        _isReal = Real ?? Motion.IsReal(Object);
        Emitters.Add(this);
        Clear();
        IsEmitting = false;
        if (Auto)
            Play(below: false);
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        Emitters.Remove(this);
        Clear();
    }

    internal void Step()
    {
        if (IsPaused || !IsPlaying)
            return;

        Move((_isReal ? Time.RealDelta : Time.Delta) * Pace);
        // Reached only when this very move took the last particle or ended the emission with none
        // left, so the end is acted on once. After Stop and Clear from outside, the test above
        // returns first and AtEnd does not apply.
        if (IsPlaying)
            return;

        if (AtEnd == ParticleEnd.SwitchOff)
            Object.Active = false;
        else if (AtEnd == ParticleEnd.Destroy)
            Object.Destroy();
    }

    private static void PlayBelow(SceneObject o)
    {
        o.Get<Particles>()?.Play(below: false);
        foreach (var child in o.ChildList)
            PlayBelow(child);
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void Move(float seconds)
    {
        // Survivors close up towards the front in their old order: if the second of three dies,
        // the third moves to index 1 and the count becomes 2.
        var left = 0;
        for (var i = 0; i < _count; i++)
        {
            ref var p = ref _particles[i];
            p.Age += seconds;
            if (p.Age >= p.Life)
                continue;

            var speed = p.Speed - new Vector2(0f, p.Gravity * seconds);
            // Held at zero, or strong drag in a long step would turn the flight around: drag 4
            // over 0.3 seconds gives -0.2.
            speed *= MathF.Max(0f, 1f - p.Drag * seconds);
            p.Speed = speed;
            // The curve scales the way and not the stored speed, so its effect does not pile up
            // from step to step.
            p.At += speed * ((SpeedOverLife?.At(p.Age / p.Life) ?? 1f) * seconds);
            p.Turn += p.Spin * seconds;
            if (left < i)
                _particles[left] = p;
            left++;
        }
        _count = left;
        // Comes after the movement, so new particles are not aged by the step that made them.
        if (IsEmitting)
            Emit(seconds);
    }

    private void Emit(float seconds)
    {
        var before = _time;
        _time += seconds;
        Burst(before, MathF.Min(_time, Seconds));
        // At a rate of 50 and steps of 1/60 the first step owes 0.83 and adds none; the second
        // owes 1.67, adds one and keeps 0.67.
        for (_due += Rate * seconds; _due >= 1f; _due--)
            Add();
        if (_time < Seconds)
            return;

        IsEmitting = Loop;
        // What ran over belongs to the next cycle: with Seconds at 1, a time of 1.02 becomes 0.02,
        // and bursts from 0 to 0.02 come now.
        _time -= Seconds;
        if (Loop)
            Burst(-1f, _time);
    }

    private void Burst(float after, float upTo)
    {
        // The start is left out and the end counted, so spans that follow each other set off a
        // burst once. A start of -1 takes in those at 0.
        foreach (var burst in Bursts)
            if (burst.X > after && burst.X <= upTo)
                for (var i = 0; i < burst.Y; i++)
                    Add();
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void Add()
    {
        if (_count >= Max)
            return;

        // The first size is a guess at how many live together; after that it doubles, up to Max.
        if (_count == _particles.Length)
            Array.Resize(ref _particles, Math.Min(Max, Math.Max(CountAtOnce(), _count * 2)));
        var (at, direction) = Begin();
        // A larger object makes a larger effect; what stays with it is scaled as it is drawn.
        var scale = 1f;
        // World particles take the object's place, turn and scale at birth and are independent of
        // it afterwards.
        if (!Local)
        {
            (at, direction) = (Object.ToWorld(at), Vector2.Normalize(Object.ToWorld(at + direction) - Object.ToWorld(at)));
            scale = MathF.Max(MathF.Abs(Object.Scale.X), MathF.Abs(Object.Scale.Y));
        }
        _particles[_count++] = new Particle
        {
            At = at,
            Speed = direction * (Pick(Speed) * scale),
            Life = MathF.Max(Pick(Life), 0.001f),
            Size = Pick(Size) * scale,
            Turn = Pick(Turned),
            Spin = Pick(Spin),
            Gravity = Pick(Gravity) * scale,
            Drag = Pick(Drag),
            Chance = Chance(),
            Born = _time / Seconds,
        };
    }

    // Most effects have one glow or a few sparks, and there are hundreds of them.
    private int CountAtOnce()
    {
        // Rate 10, lives up to 0.5 seconds and a burst of 12 give 5 + 1 + 12 = 18.
        var count = Rate * Life.Max + 1f;
        foreach (var burst in Bursts)
            count += burst.Y;
        return (int)count;
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private (Vector2 At, Vector2 Direction) Begin()
    {
        var right = Toward(Pick(new(-Spread, Spread)));
        switch (Shape)
        {
            case ParticleShape.Circle:
                var outwards = Toward(Pick(new(0f, 360f)));
                // The root spreads them evenly over the area: a chance of 0.25 gives half the
                // radius, which encloses a quarter of the circle.
                return (outwards * (Radius * MathF.Sqrt(Chance())), outwards);
            case ParticleShape.Box:
                return (new Vector2(Chance() - 0.5f, Chance() - 0.5f) * Area, right);
            case ParticleShape.Line:
                return (new(0f, (Chance() - 0.5f) * Area.Y), right);
            case ParticleShape.Cone:
                return (Vector2.Zero, right);
            default:
                return (Vector2.Zero, Toward(Pick(new(0f, 360f))));
        }
    }

    private static Vector2 Toward(float degrees)
    {
        var (sin, cos) = MathF.SinCos(degrees * (MathF.PI / 180f));
        return new(cos, sin);
    }

    /// <summary>
    /// A range of one value uses up no random number.
    /// </summary>
    private float Pick(FloatRange range) => range.Min == range.Max ? range.Min : range.At(Chance());

    // Numbers of its own: how much there is to see must not change what the rules throw.
    private float Chance()
    {
        _random ^= _random << 13;
        _random ^= _random >> 17;
        _random ^= _random << 5;
        // The upper 24 bits fit a float exactly, so the result can be 0 but stays below 1.
        return (_random >> 8) / (float)(1 << 24);
    }
}
