namespace Drovane.Run.Rooms;

/// <summary>Turns round and round, as the light around a digging dog does.</summary>
public sealed class VFX_Pet_FarmingDog_Rotate : Component
{
    [Authored("Degrees a frame.")] public float RotationSpeed { get; init; }

    protected override void OnUpdate(float seconds) => Object.LocalRotation += RotationSpeed * seconds / Time.Step;
}
