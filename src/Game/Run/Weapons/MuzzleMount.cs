namespace Drovane.Run.Weapons;

/// <summary>Keeps its object at the muzzle that a figure's drawing names: where the guns of heroes take their nozzles.</summary>
public sealed class MuzzleMount : Component
{
    private Figure? _figure;

    [Authored("The part with the muzzle.")] public string Part { get; init; } = "armF";

    protected override void OnCreated() => _figure = GetAbove<Figure>();

    protected override void OnEnabled() => Follow();

    // Before the weapon fires, after the figure was posed.
    protected override void OnLateUpdate(float seconds) => Follow();

    private void Follow()
    {
        if (_figure?.Part(Part) is { } part)
            Position = part.Muzzle;
    }
}
