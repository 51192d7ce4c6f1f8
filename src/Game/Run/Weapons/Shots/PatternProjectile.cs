namespace Drovane.Run.Weapons;

/// <summary>Flies in waves: to the side, or along the way it was fired.</summary>
public sealed class PatternProjectile : DrovaneProjectile
{
    private SpatialPattern? _pattern;
    private Vector2 _start;
    private Vector2 _forward;
    private float _progress;
    private float _age;
    private bool _hasBegun;

    [Authored("The wave.", Required = true)] public SpatialPatternParameters PatternParameters { get; init; } = null!;
    [Authored("Turns with the wave.")] public bool RotateToPath { get; init; }
    [Authored("Along the way it was fired; the wavelength is in seconds then.")] public bool FollowsShotDirection { get; init; }

    protected override void OnCreated()
    {
        base.OnCreated();
        _pattern = SpatialPattern.Create(PatternType.Sine, PatternParameters);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        _hasBegun = false;
    }

    protected override void Advance(float seconds)
    {
        if (!_hasBegun)
            LayOutWave();

        var from = Position;
        Position = FollowsShotDirection ? Swing(seconds) : _pattern!.Update(from.X, Velocity.Length() * TimeModifier).Position;
        if (RotateToPath && Position != from)
            Rotation = UtilsMath.DegreesOf(Position - from);
    }

    private void LayOutWave()
    {
        _hasBegun = true;
        (_start, _forward) = (Position, Direction);
        _progress = _age = 0f;
        _pattern!.Initialize(Position, isReversed: Direction.X < 0f);
    }

    private Vector2 Swing(float seconds)
    {
        _progress += Velocity.Length() * seconds;
        _age += seconds;
        var wave = PatternParameters;
        var swing = wave.SineWavelength > 0f ? MathF.Sin(MathF.Tau * _age / wave.SineWavelength) * wave.SineAmplitude : 0f;
        return _start + _forward * _progress + UtilsMath.Rotate(_forward, 90f) * (wave.Invert ? -swing : swing);
    }
}
