/*
 * Turns a room drawn as text into markup for its blocks, belts, shelves, places and things.
 * WriteOut parses Rows and Waves into a PlanGrid and a PlanCast, checks that each place named in
 * Waves is drawn, then appends ground, belts, shelves and at last one object per letter.
 * FindFaults parses the same text and joins the complaints of PlanMeasures, CastMeasures and
 * PlanSlides. Text that cannot be read throws a FormatException out of WriteOut, while FindFaults
 * answers it with an empty list.
 */
using System.Globalization;
using System.Text;

namespace Drovane.Run.Rooms;

/// <summary>A room drawn in letters, with all who come into it. Written out as blocks, places and spawners.</summary>
public sealed class RoomPlan : Shorthand, IContentChecked
{
    private static readonly Dictionary<char, string> Things = new()
    {
        ['v'] = "Hazards/SteamVent",
        ['c'] = "Hazards/Chandelier",
        ['o'] = "Hazards/SoapBox",
        ['h'] = "Hazards/HotPlate",
        ['H'] = "Hazards/SecondHotPlate",
    };

    [Authored("Lines from top to bottom, each 3 units high and 30 letters wide; the floor below is understood. # wall, = ledge, - plank, "
        + "~ thin ice or a trapdoor, _ shelf that slides, S start, D door, g a rare guest, 1 to 9 and A to F places for staff, "
        + "v steam vent, c chandelier, h and H hot plates, o a box of soap to bump from below, "
        + ") and ( a belt that runs to the right or left on the ground below it.", Required = true)]
    public string Rows { get; init; } = "";

    [Authored("Who comes where, wave after wave: \"Beetle 3 5, Lampwasp 1; Spitter 2\".")] public string Waves { get; init; } = "";

    [Authored("How far each shelf slides with which wave, in letters to the right: \"2: 1 6, 3 -4; 3: 2 5\". "
        + "Shelves count from the top left, and each slides once.")]
    public string Slides { get; init; } = "";

    /// <summary>
    /// "Garden" gives GardenSolid, GardenPlank, GardenThin and GardenShelf, so a new style needs a
    /// template for each kind its rooms draw.
    /// </summary>
    [Authored("What its ground is made of: the first part of the names of those templates.")] public string Style { get; init; } = "Garden";

    public override string WriteOut()
    {
        var grid = new PlanGrid(Rows);
        var cast = new PlanCast(Waves);
        if (cast.Places.FirstOrDefault(place => !grid.Letters.Any(l => l.Letter == place)) is not '\0' and var missing)
            throw new FormatException($"there is no place '{missing}' in this room");

        var text = new StringBuilder();
        // Walls and solid ledges go in one call because the count starts anew with each; two calls
        // would both write Solid1.
        WriteGround(text, "Solid", grid.Walls().Concat(grid.Ledges('=')));
        WriteGround(text, "Plank", grid.Ledges('-'));
        WriteGround(text, "Thin", grid.Ledges('~'));
        WriteBelts(text, "Right", grid.Belts(')'));
        WriteBelts(text, "Left", grid.Belts('('));
        new PlanSlides(Slides, grid).Write(text, Style);
        foreach (var (letter, column, row) in grid.Letters)
            text.Append(PlanGrid.IsPlace(letter) ? Place(letter, column, row, grid, cast)
                : Thing(letter, grid.PlaceAt(column, row), PlanGrid.Foot(column, row)));
        return text.ToString();
    }

    public IEnumerable<string> FindFaults()
    {
        try
        {
            var (grid, cast) = (new PlanGrid(Rows), new PlanCast(Waves));
            // The parsing happens here, inside the try; PlanMeasures and PlanSlides have iterators
            // that measure only as the caller enumerates.
            return new PlanMeasures(grid).FindFaults(cast.Count).Concat(new CastMeasures(grid, cast).FindFaults())
                .Concat(new PlanSlides(Slides, grid).FindFaults(Rows));
        }
        catch (FormatException)
        {
            // Writing it out says so.
            return [];
        }
    }

    private void WriteGround(StringBuilder text, string kind, IEnumerable<Box> boxes)
    {
        var number = 0;
        foreach (var box in boxes)
            text.Append($"<Block Name='{kind}{++number}' Base='{Style}{kind}' At='{Write(box.Center)}' Size='{Write(box.Size)}'/>");
    }

    private static void WriteBelts(StringBuilder text, string way, IEnumerable<Box> belts)
    {
        var number = 0;
        // Width and Size hold a bare float, which a culture with decimal commas would write as
        // 2,5.
        foreach (var belt in belts)
            text.Append(CultureInfo.InvariantCulture,
                $"<Object Name='Belt{way}{++number}' Base='Hazards/Belt{way}' At='{Write(belt.Center)}'>"
                + $"<Belt Width='{belt.Size.X}'/><Block Name='Band' Size='{belt.Size.X} 0.5'/></Object>");
    }

    private static string Place(char letter, int column, int row, PlanGrid grid, PlanCast cast)
    {
        var visits = cast.At(letter).ToList();
        // The tallest visitor decides the height given to PlaceAt. DefaultIfEmpty makes it 0 where
        // nobody comes, as Max throws on an empty sequence.
        var at = grid.PlaceAt(column, row, visits.Select(v => HeightOf(v.Who)).DefaultIfEmpty().Max());
        // Both lists come from visits in the same order, so the first prefab belongs to the first
        // wave number, and so on.
        var spawner = visits.Count == 0 ? ""
            : $"<EnemySpawner EnemyPrefabs='{string.Join(", ", visits.Select(v => v.Who))}' "
                + $"Waves='{string.Join(", ", visits.Select(v => v.Wave))}'/>";
        return $"<Object Name='Place{letter}' At='{Write(at)}'>{spawner}</Object>";
    }

    /// <summary>
    /// Start and guest are put at middle, the rest at foot. A hazard's name ends in foot.X + 16, so
    /// a steam vent at X = -4 becomes SteamVent12. A letter with neither a case here nor an entry
    /// in Things throws.
    /// </summary>
    private static string Thing(char letter, Vector2 middle, Vector2 foot) => letter switch
    {
        'S' => $"<Object Name='Start' At='{Write(middle)}'/>",
        'D' => $"<Object Name='Exit' At='{Write(foot)}'/>",
        'g' => $"<Object Name='Guest' At='{Write(middle)}'><EnemySpawner RandomEncounter='GoldenPiggy'/></Object>",
        _ when Things.TryGetValue(letter, out var thing) =>
            $"<Object Name='{thing[(thing.IndexOf('/') + 1)..]}{foot.X + 16f:0}' Base='{thing}' At='{Write(foot)}'/>",
        _ => throw new FormatException($"the letter '{letter}' means nothing in a room"),
    };

    private static float HeightOf(string who) => Assets.Template(who)?.Get<BoxCollider>()?.Size.Y ?? 0f;

    /// <summary>
    /// At most two decimals, and a decimal point whatever the culture: (1.5, -3.256) becomes "1.5
    /// -3.26".
    /// </summary>
    internal static string Write(Vector2 at) => string.Create(CultureInfo.InvariantCulture, $"{at.X:0.##} {at.Y:0.##}");
}
