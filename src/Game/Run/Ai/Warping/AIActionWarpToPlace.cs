namespace Drovane.Run.Ai;

/// <summary>A place of the room where somebody may appear, such as a picture frame.</summary>
public sealed class WarpPlace : Component;

/// <summary>Comes back at one of the room's places made for it, and not where it was.</summary>
public sealed class AIActionWarpToPlace : AIActionWarp
{
    private const float NearPlace = 1f;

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

        // Any but its own and those where somebody stands already.
        var first = Rng.Range(0, _places.Count);
        for (var i = 0; i < _places.Count; i++)
        {
            var place = _places[(first + i) % _places.Count].Position;
            if (HoldsNobody(place))
                return place;
        }
        return Position;
    }

    private bool HoldsNobody(Vector2 place)
    {
        if (Vector2.Distance(place, Position) < NearPlace)
            return false;

        foreach (var enemy in DrovaneLevelManager.Instance?.Enemies ?? [])
            if (enemy != Character && Vector2.Distance(enemy.Position, place) < NearPlace)
                return false;

        return true;
    }
}
