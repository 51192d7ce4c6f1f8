using Drovane.Kit;

namespace Drovane.Run.Hazards;

/// <summary>Hisses, then blows: whoever is in its steam is carried up as high as it reaches. Friend or foe is all the same to it.</summary>
public sealed class SteamVent : Component
{
    private const int MostLifted = 8;

    private static readonly LayerMask Carried = LayerMask.Of("Player, Enemies, Pushables");

    private readonly Collider[] _found = new Collider[MostLifted];
    private float _passed;
    private bool _hisses;
    private bool _blows;

    [Authored("Seconds from one blow to the next.")] public float Period { get; init; } = 6f;

    [Authored("How long it hisses first.")] public float HissSeconds { get; init; } = 1f;

    [Authored("How long it blows.")] public float BlowSeconds { get; init; } = 0.8f;

    [Authored("How high it lifts whoever stands on it.")] public float Height { get; init; } = 7f;

    [Authored("How wide its steam is.")] public float Width { get; init; } = 1.8f;

    [Authored("Seen while it hisses.")] public Particles? Hiss { get; init; }

    [Authored("Seen while it blows.")] public Particles? Steam { get; init; }

    [Authored("Lights up with the hiss.")] public Drawable? Lamp { get; init; }

    // Those on the right blow in between, so the quick way up changes sides.
    protected override void OnEnabled() => (_passed, _hisses, _blows) = (Position.X > 0f ? Period / 2f : 0f, false, false);

    protected override void OnUpdate(float seconds)
    {
        _passed = (_passed + seconds) % Period;
        var untilRest = Period - _passed;
        var blows = untilRest <= BlowSeconds;
        var hisses = !blows && untilRest <= BlowSeconds + HissSeconds;
        if (hisses && !_hisses)
        {
            // The sound has both, the hiss and the lift.
            Audio.PlayAt("Vent", Position);
            Hiss?.Play();
        }
        if (blows && !_blows)
            Steam?.Play();
        (_hisses, _blows) = (hisses, blows);
        if (Lamp is not null)
            Lamp.Visible = hisses || blows;
        if (blows)
            Lift();
    }

    private void Lift()
    {
        var column = new Vector2(Width, Height);
        var count = Physics.OverlapBox(Position + new Vector2(0f, Height / 2f), column, 0f, Carried, _found);
        for (var i = 0; i < count; i++)
            if (_found[i].GetAbove<Controller>() is { HasGravity: true } rider)
            {
                var left = Position.Y + Height - rider.Bottom.Y;
                var speed = MathF.Sqrt(2f * MathF.Max(left, 0f) * MathF.Abs(rider.Parameters.Gravity));
                if (rider.Speed.Y < speed)
                    rider.SetForceVertical(speed);
            }
    }
}
