using Drovane.Kit;

namespace Drovane.Run.Hazards;

/// <summary>Makes all solid ground of the room slippery for the hero. Planks and the air are as ever.</summary>
public sealed class IceFloor : Component
{
    private HorizontalMovement? _feet;

    [Authored("How well feet hold on it: 1 as usual. At 0.12 it takes half a second to stop.")] public float Grip { get; init; } = 0.12f;

    // The hero keeps his feet when the floor is switched off.
    protected override void OnDisabled() => _feet.OrNull()?.Grip = 1f;

    protected override void OnUpdate(float seconds)
    {
        if (DrovaneLevelManager.Player is not { Controller: { } body } hero)
            return;

        if (_feet?.Object != hero.Object)
            _feet = hero.FindAbility<HorizontalMovement>();
        if (_feet is not null)
            _feet.Grip = body.StandingOn is { } ground && !PlatformLayers.OneWay.Has(ground.Layer) ? Grip : 1f;
    }
}
