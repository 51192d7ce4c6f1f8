namespace Drovane.Kit;

/// <summary>Ways for things without a mind, to be run as routines.</summary>
public static class Moves
{
    private const float ArrivalDistance = 0.05f;

    /// <summary>Straight from one place to another, at an even speed.</summary>
    public static IEnumerator<Wait> MoveFromTo(SceneObject o, Vector2 from, Vector2 to, float speed)
    {
        o.Position = from;
        while (Vector2.Distance(o.Position, to) is > ArrivalDistance and var way)
        {
            yield return Wait.Frame;

            o.Position = Vector2.Lerp(o.Position, to, MathF.Min(speed * Time.Delta / way, 1f));
        }
        o.Position = to;
    }
}
