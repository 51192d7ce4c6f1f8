using Drovane.Kit;
using Drovane.Run.Abilities;

namespace Drovane.Run.Hazards;

/// <summary>The upper end of a slide: whoever runs off it flies up and on, the way it points.</summary>
public sealed class SlopeLauncher : Component
{
    [Authored("Upward speed it gives.")] public float Lift { get; init; } = 21f;

    [Authored("Units a second on top of one's own run.")] public float Push { get; init; } = 5f;

    [Authored("Heard as it throws.")] public string Sound { get; init; } = "";

    protected override void OnTouchBegin(Collider other)
    {
        var direction = MathF.Sign(Object.Scale.X);
        if (other.Get<Character>() is not { } runner || runner.FindAbility<CharacterSlopeJump>() is not { } slope
            || runner.Controller.Speed.X * direction <= 0f)
            return;

        runner.Controller.SetForceVertical(Lift);
        runner.FindAbility<CharacterJump>()?.SetJumpState();
        slope.SlopeJump(new(direction, 1f), Push);
        Audio.PlayAt(Sound, Position);
    }
}
