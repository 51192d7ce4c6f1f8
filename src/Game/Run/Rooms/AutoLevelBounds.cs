namespace Drovane.Run.Rooms;

/// <summary>Measures a room: its edges are those of everything solid in it.</summary>
[Order(-450)]
public sealed class AutoLevelBounds : Component
{
    [Authored("Measures as soon as the room begins.")] public bool UpdateBoundsOnStart { get; init; } = true;

    public void ComputeBounds()
    {
        if (Get<DrovaneLevelManager>() is { } room)
            room.LevelBounds = (Object.Parent ?? Object).Bounds;
        else
            S.Log.Error("AutoLevelBounds: No Drovane Level Manager component in game object.");
    }

    protected override void OnStart()
    {
        if (UpdateBoundsOnStart)
            ComputeBounds();
    }
}
