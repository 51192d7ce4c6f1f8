namespace Drovane.Run.Events;

/// <summary>A <see cref="BonusBlock"/> has let something out.</summary>
public readonly record struct BonusObjectSpawned;

/// <summary>Lets out any kind of thing, and tells the room.</summary>
public sealed class BonusBlock : BonusBlockBase
{
    protected override void OnReleased(SceneObject spawned) => Bus.Raise(new BonusObjectSpawned());
}
