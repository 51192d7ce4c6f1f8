using Drovane.Kit;

namespace Drovane.Run.Pawns;

/// <summary>Moves pets: nothing stops them, but they notice what they touch.</summary>
public sealed class DrovanePetController : Controller
{
    private Vector2 _wanted;

    protected override void CastRaysToTheSides(int direction)
    {
        _wanted = Planned;
        base.CastRaysToTheSides(direction);
        Planned = _wanted;
    }

    protected override void CastRaysBelow()
    {
        (_wanted, var speed) = (Planned, Speed);
        base.CastRaysBelow();
        (Planned, Speed) = (_wanted, speed);
    }

    protected override void CastRaysAbove()
    {
        if (Planned.Y < 0f)
            return;

        (_wanted, var speed) = (Planned, Speed);
        base.CastRaysAbove();
        (Planned, Speed) = (_wanted, speed);
    }

    // Neither lifts nor walls take it along, and nobody is told that it was there.

    protected override void RidePlatform() { }

    protected override void KeepGoodPosition() { }

    protected override void HandleContacts() { }
}
