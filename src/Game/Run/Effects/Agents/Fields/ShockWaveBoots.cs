using Drovane.Model.Run;
using Drovane.Run.Combat;
using static Drovane.Model.Run.StatModifier;

namespace Drovane.Run.Effects;

/// <summary>A landing sends a wave along the ground: the higher the fall, the further.</summary>
public sealed class ShockWaveBoots : Component
{
    private const string Wave = "ShockWaveDamage";

    private DrovaneCharacter _owner = null!;
    private Config _config;
    private float _fastestFall;

    public readonly record struct Config(float MinFall, float MaxFall, float MinRadius, float MaxRadius, float Seconds)
    {
        /// <summary>0 for a fall that is too short.</summary>
        public float RadiusAfter(float fall) => fall < MinFall ? 0f
            : float.Lerp(MinRadius, MaxRadius, MaxFall > MinFall ? MathF.Min((fall - MinFall) / (MaxFall - MinFall), 1f) : 0f);
    }

    public void Initialize(Config config)
    {
        _config = config;
        Enabled = !QuietRooms.IsHere;
        RunPools.Prepare(Wave, 2);
    }

    protected override void OnCreated() => _owner = Require<DrovaneCharacter>();

    protected override void OnUpdate(float seconds)
    {
        var controller = _owner.Controller;
        if (!controller.State.IsGrounded)
        {
            _fastestFall = MathF.Min(_fastestFall, controller.Speed.Y);
            return;
        }
        if (_fastestFall == 0f)
            return;

        var gravity = MathF.Abs(controller.Parameters.Gravity);
        var radius = _config.RadiusAfter(gravity > 0f ? _fastestFall * _fastestFall / (2f * gravity) : 0f);
        _fastestFall = 0f;
        if (radius > 0f)
            StartShockwave(radius);
    }

    private void StartShockwave(float radius)
    {
        Scenes.First<DrovaneCameraController>()?.ShockwaveBootsShake();
        Audio.Play("PlayerBootsShockWave");
        var damage = _owner.Perks.BaseDamage.ApplyPercentage(_owner.StatsCalculator?.GetStatPercentage(ModifierTypes.ShockWaveBootsDamage)
            ?? 0);
        RunPools.Spawn(Wave, _owner.FloorBelow, 0f)?.Get<ShockWaveDamage>()?.StartWave(_owner, radius, damage, _config.Seconds);
    }
}
