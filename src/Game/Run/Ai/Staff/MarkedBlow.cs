namespace Drovane.Run.Ai;

/// <summary>A blow that is announced: the red mark fills, something comes down on it, and is gone. Whoever sends it says where.</summary>
public sealed class MarkedBlow : Component, IContentChecked
{
    private const float FallSeconds = 0.25f;
    // What burns for longer has flames to show it.
    private const float LongestFlash = 0.25f;

    private float _passed;
    private bool _hasStruck;

    [Authored("The mark, below this object.", Required = true)] public WarnMark? Mark { get; init; }

    [Authored("Radius of the mark and of the blow.")] public float Radius { get; init; } = 1.2f;

    [Authored("From the mark to the blow.")] public float WarnSeconds { get; init; } = 0.9f;

    [Authored("What hurts, below this object. Switched on for the moment of the blow.", Required = true)]
    public SceneObject? Blow { get; init; }

    [Authored("How long that moment is.")] public float BlowSeconds { get; init; } = 0.2f;

    [Authored("What is seen of it, below this object.")] public SceneObject? Effect { get; init; }

    [Authored("How long that lasts.")] public float EffectSeconds { get; init; } = 0.6f;

    [Authored("What is seen coming down, below this object.")] public SceneObject? Falling { get; init; }

    [Authored("From how high.")] public float FallHeight { get; set; } = 10f;

    [Authored("Heard with the blow.")] public string Sound { get; init; } = "BlastSmall";

    public IEnumerable<string> FindFaults() => WarnMark.FindFaults(WarnSeconds);

    protected override void OnEnabled()
    {
        (_passed, _hasStruck) = (0f, false);
        Switch(Blow, false);
        Switch(Effect, false);
        Switch(Falling, false);
        Mark?.Show(Position, Radius, WarnSeconds, MathF.Min(BlowSeconds, LongestFlash));
    }

    protected override void OnUpdate(float seconds)
    {
        _passed += seconds;
        var left = WarnSeconds - _passed;
        if (left > 0f)
        {
            if (left < FallSeconds && Falling is not null)
            {
                Falling.LocalPosition = new(0f, FallHeight * left / FallSeconds);
                Falling.Active = true;
            }
            return;
        }

        if (!_hasStruck)
            Strike();
        if (-left > BlowSeconds)
            Switch(Blow, false);
        if (-left > MathF.Max(BlowSeconds, Effect is null ? 0f : EffectSeconds))
            Object.Active = false;
    }

    private void Strike()
    {
        _hasStruck = true;
        Switch(Falling, false);
        Switch(Blow, true);
        Switch(Effect, true);
        Audio.PlayAt(Sound, Position);
    }

    private static void Switch(SceneObject? o, bool isActive)
    {
        if (o is not null)
            o.Active = isActive;
    }
}
