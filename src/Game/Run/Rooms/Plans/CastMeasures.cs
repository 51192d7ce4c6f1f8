using Drovane.Kit;
using Drovane.Run.Ai;

namespace Drovane.Run.Rooms;

/// <summary>
/// What makes a fight fair and worth moving in, by measure: who comes, how many, and whether they have the room they need.
/// </summary>
internal sealed class CastMeasures(PlanGrid grid, PlanCast cast)
{
    private const int MostWaves = 4;
    private const int MostInAWave = 5;
    private const int MostKinds = 3;
    private const float OtherSide = 6f;
    private const int RunUp = 12;
    private const int Air = 6;

    public IEnumerable<string> FindFaults()
    {
        var visits = cast.Visits.Select(visit => (visit.Who, visit.Wave, At: grid.Letters.FirstOrDefault(l => l.Letter == visit.Place)))
            .Where(visit => visit.At != default).ToList();
        if (cast.Count > MostWaves)
            yield return $"a fight has at most {MostWaves} waves";
        if (visits.DistinctBy(v => v.Who).Count() > MostKinds)
            yield return $"nobody keeps more than {MostKinds} kinds of staff in mind";
        foreach (var wave in visits.GroupBy(v => v.Wave).Where(wave => wave.Count() > MostInAWave))
            yield return $"more than {MostInAWave} come with wave {wave.Key}";
        foreach (var (who, wave, at) in visits)
            if (FindWrongPlace(who, at.Column, at.Row) is { } fault)
                yield return $"{who} at place {at.Letter} {fault}";
            else if (wave > 1 && !Flies(who) && grid.IsOnShelf(at.Column, at.Row))
                yield return $"the shelf under {who} at place {at.Letter} may be gone by wave {wave}";
        // On a short ledge a charger is a sentry. One in the room must really run.
        if (visits.Where(v => Does<AIActionCharge>(v.Who)).ToList() is { Count: > 0 } chargers
            && !chargers.Exists(v => Floor(v.At.Column, v.At.Row) >= RunUp))
            yield return $"nobody who charges has {RunUp} level units";
        if (cast.Count < 2)
            yield break;

        if (!grid.Letters.Any(l => l.Letter == 'g'))
            yield return "no golden piggy can come, though lobby games send the player after one";
        var places = visits.Select(v => (v.Wave, Middle: grid.PlaceAt(v.At.Column, v.At.Row))).ToList();
        if (!places.Exists(second => second.Wave == 2
            && places.All(first => first.Wave != 1 || Vector2.Distance(first.Middle, second.Middle) >= OtherSide)))
            yield return "the second wave comes from where the first came";
        if (FindLookout([.. places.Select(p => p.Middle)]) is var (column, row))
            yield return $"from {PlanGrid.Name(column, row)} all staff is in sight";
    }

    private string? FindWrongPlace(string who, int column, int row)
    {
        if (Does<AIActionGrowBack>(who))
            return CanHang(column, row) ? null : "needs something to hang from, two jumps above the ground";
        if (Rides(who, grid.PlaceAt(column, row)).Any(way => grid.Walls().Concat(grid.Ledges('=')).Any(box => box.Meets(way))))
            return "has ground in the way that it rides";
        if (Assets.Template(who)?.Get<FlyAbility>() is { } wings)
            return wings.FlySpeed > 0f && Stretch(column, other => !grid.IsWall(other, row)) < Air ? $"needs {Air} units of air" : null;
        return grid.IsStand(column, row) ? null : "has no ground";
    }

    // What its body takes up from each point of its path to the next.
    private static IEnumerable<Box> Rides(string who, Vector2 place) =>
        Assets.Template(who) is { } template && template.Get<PathMover>() is { Points: var points } && template.Get<BoxCollider>() is { } body
            ? points.Zip(points.Skip(1), (from, to) => Box.Around(place + (from + to) / 2f, Vector2.Abs(to - from) + body.Size))
            : [];

    // The next ceiling counts, and it must not be the one right over somebody's head.
    private bool CanHang(int column, int row)
    {
        for (var up = row; up < grid.Rows; up++)
            if (grid.IsStand(column, up + 1) || grid.IsWall(column, up))
                return !grid.IsStand(column, up);
        return false;
    }

    private (int Column, int Row)? FindLookout(List<Vector2> places)
    {
        var cover = grid.Walls().Concat(grid.Ledges('=')).ToList();
        for (var row = 0; row <= grid.Rows; row++)
            for (var column = 0; column < PlanGrid.Columns; column++)
                if (grid.IsStand(column, row) && places.TrueForAll(place => IsInSight(grid.PlaceAt(column, row), place, cover)))
                    return (column, row);
        return null;
    }

    private static bool IsInSight(Vector2 from, Vector2 to, List<Box> cover)
    {
        var steps = (int)(Vector2.Distance(from, to) * 4f) + 1;
        return !Enumerable.Range(0, steps).Any(step => cover.Exists(box => box.Holds(Vector2.Lerp(from, to, (float)step / steps))));
    }

    private int Floor(int column, int row) => Stretch(column, other => grid.IsStand(other, row));

    private static int Stretch(int column, Func<int, bool> goesOn) =>
        Enumerable.Range(column, PlanGrid.Columns - column).TakeWhile(goesOn).Count() + Enumerable.Range(0,
            column).Reverse().TakeWhile(goesOn).Count();

    private static bool Flies(string who) => Assets.Template(who)?.Get<FlyAbility>() is not null;

    private static bool Does<T>(string who) where T : AIAction =>
        Assets.Template(who)?.Get<AIBrain>()?.States.Exists(state => state.Actions.OfType<T>().Any()) == true;
}
