namespace Drovane.Run.Ai;

/// <summary>A place of the room where somebody may appear, such as a picture frame.</summary>
public sealed class WarpPlace : Component;

/// <summary>Comes back at one of the room's places made for it, and not where it was.</summary>
public sealed class AIActionWarpToPlace : AIActionWarp
{
    private readonly List<WarpPlace> _places = [];

    protected override void Initialization()
    {
        base.Initialization();
        Scenes.FindAll(_places);
    }

    protected override Vector2 ResolveRandomPosition()
    {
        if (_places.Count == 0)
            return Position;

        // One step on from the nearest, by at least one and at most all others.
        var nearest = 0;
        for (var i = 1; i < _places.Count; i++)
            if (Vector2.DistanceSquared(_places[i].Position, Position) < Vector2.DistanceSquared(_places[nearest].Position, Position))
                nearest = i;
        return _places[(nearest + Rng.Range(1, _places.Count)) % _places.Count].Position;
    }
}
