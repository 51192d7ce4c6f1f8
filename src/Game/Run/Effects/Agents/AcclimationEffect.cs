using Drovane.Run.Combat;

namespace Drovane.Run.Effects;

/// <summary>One more light circles its fighter for each big step of getting used to the room.</summary>
public sealed class AcclimationEffect : Component
{
    private readonly List<SceneObject> _orbs = [];
    private DrovaneCharacter _owner = null!;
    private float _angle;

    [Authored("Looks of which one is shown for each step.")] public List<SceneObject> Effects { get; init; } = [];

    [Authored("A light.")] public string OrbTemplate { get; init; } = "LuminaDroneVFX";

    [Authored("Degrees a second.")] public float OrbAngularSpeed { get; init; } = 65f;

    [Authored("And that many more for each light.")] public float OrbAngularSpeedIncrease { get; init; } = 10f;

    [Authored("From the fighter to the lights.")] public float OrbOrbitRadius { get; init; } = 1.5f;

    protected override void OnCreated() => _owner = Require<DrovaneCharacter>();

    protected override void OnDisabled()
    {
        foreach (var orb in _orbs)
            orb.OrNull()?.Active = false;
        _orbs.Clear();
    }

    protected override void OnLateUpdate(float seconds)
    {
        if (_owner.Perks.Acclimation is not { BigDamageIncreaseTimePeriod: > 0 and var period, MaxTimePeriod: var most })
            return;

        var step = Math.Min((int)(Time.Now - _owner.SpawnTime), most) / period;
        if (_orbs.Count < step && RunPools.Spawn(OrbTemplate, Position) is { } orb)
        {
            Sides.Colour(orb, _owner);
            _orbs.Add(orb);
        }
        for (var i = 0; i < Effects.Count; i++)
            Effects[i].Active = i == Math.Min(step, Effects.Count - 1);

        _angle = (_angle + (OrbAngularSpeed + OrbAngularSpeedIncrease * _orbs.Count) * seconds) % 360f;
        for (var i = 0; i < _orbs.Count; i++)
        {
            var (sin, cos) = MathF.SinCos((_angle + i * 360f / _orbs.Count) * (MathF.PI / 180f));
            _orbs[i].Position = Position + new Vector2(cos, sin) * OrbOrbitRadius;
        }
    }
}
