/*
 * Reads which shelf slides how far with which wave, writes the shelves as blocks with moving
 * platforms, and redraws the room after each wave to measure it anew. The constructor numbers the
 * shelves and fills _slides through Add; it throws a FormatException unless each shelf slides
 * exactly once, so Write and FindFaults may rely on that. FindFaults works on its own copy of the
 * lines and hands each state to a new PlanMeasures.
 */
using System.Text;

namespace Drovane.Run.Rooms;

/// <summary>The shelves of a room, and where they slide with which wave.</summary>
internal sealed class PlanSlides
{
    private readonly List<Box> _shelves;
    private readonly List<(int Wave, int Shelf, int Way)> _slides = [];

    public PlanSlides(string text, PlanGrid grid)
    {
        // This order gives the shelves their numbers: shelf 1 is the leftmost of the highest, kept
        // at index 0.
        _shelves = [.. grid.Ledges('_').OrderByDescending(box => box.Top).ThenBy(box => box.Left)];
        foreach (var wave in text.Split(';', StringSplitOptions.RemoveEmptyEntries))
        {
            if (wave.Split(':') is not [var number, var slides])
                throw new FormatException($"'{wave.Trim()}' should be a wave, a colon, and shelves with their ways");
            // From "2: 1 6, 3 -4" come (2, 1, 6) and (2, 3, -4). An empty piece, as after a
            // trailing comma, reaches Add as an empty array and throws.
            foreach (var slide in slides.Split(','))
                Add(Read(number), [.. slide.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries).Select(Read)]);
        }
        // FirstOrDefault gives 0 when no shelf is idle, and 0 is no shelf's number.
        if (Enumerable.Range(1, _shelves.Count).FirstOrDefault(shelf => !_slides.Exists(s => s.Shelf == shelf)) is > 0 and var idle)
            throw new FormatException($"shelf {idle} never slides: a plank would do");
    }

    /// <summary>Adds the shelves, and the groups in which <see cref="WaveShelves"/> lets them go.</summary>
    public void Write(StringBuilder text, string style)
    {
        if (_shelves.Count == 0)
            return;

        foreach (var (_, shelf, way) in _slides)
        {
            var (at, size) = (RoomPlan.Write(_shelves[shelf - 1].Center), RoomPlan.Write(_shelves[shelf - 1].Size));
            text.Append($"<Block Name='Shelf{shelf}' Base='{style}Shelf' At='{at}' Size='{size}'>")
                .Append($"<MovingPlatform Points='0 0, {way} 0'/></Block>");
        }
        text.Append("<WaveShelves/><DrovanePlatformManager>");
        foreach (var wave in _slides.GroupBy(slide => slide.Wave))
            text.Append($"<MovingPlatformActivatorGroup GroupName='{WaveShelves.GroupOf(wave.Key)}' ")
                .Append($"MovingPlatforms='{string.Join(", ", wave.Select(s => $"#Shelf{s.Shelf}"))}'/>");
        text.Append("</DrovanePlatformManager>");
    }

    /// <summary>A room must be as fair after a slide as before it.</summary>
    public IEnumerable<string> FindFaults(string rows)
    {
        var lines = rows.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries).Select(line => line.ToCharArray()).ToList();
        // Waves go in rising order because lines keeps the slides of the earlier ones.
        foreach (var wave in _slides.GroupBy(slide => slide.Wave).OrderBy(wave => wave.Key))
        {
            // All shelves of the wave leave before any arrives, so one may slide to where another
            // stood.
            foreach (var (_, shelf, _) in wave)
                Draw(lines, shelf, 0, '.');
            foreach (var (_, shelf, way) in wave)
                if (!Draw(lines, shelf, way, '_'))
                    yield return $"with wave {wave.Key} shelf {shelf} slides into something";
            // With one wave the count of places is not asked for: shelves may have been drawn over
            // some.
            foreach (var fault in new PlanMeasures(new PlanGrid(string.Join('\n',
                lines.Select(line => new string(line))))).FindFaults(waves: 1))
                yield return $"from wave {wave.Key} on {fault}";
        }
    }

    private bool Draw(List<char[]> lines, int shelf, int way, char letter)
    {
        var box = _shelves[shelf - 1];
        // Lines run from the top, so a top two row heights above the floor gives the second line
        // from the end. Rounding takes out float error.
        var line = lines[lines.Count - (int)MathF.Round((box.Top - PlanGrid.FloorY) / PlanGrid.RowHeight)];
        for (var x = box.Left; x < box.Right; x++)
        {
            // X is 0 in the middle: with 30 columns, x = -3 and a way of 6 give column 18.
            var column = (int)x + PlanGrid.Columns / 2 + way;
            // Staff may have stood where it slides: those of its own wave look at the room as it was.
            if (column is < 0 or >= PlanGrid.Columns || (letter == '_' && line[column] != '.' && !PlanGrid.IsPlace(line[column])))
                return false;
            line[column] = letter;
        }
        return true;
    }

    private void Add(int wave, int[] slide)
    {
        if (slide is not [var shelf, var way] || shelf < 1 || shelf > _shelves.Count || wave < 2 || _slides.Exists(s => s.Shelf == shelf))
            throw new FormatException($"'{string.Join(' ', slide)}' should be one of the {_shelves.Count} shelves and how far it slides, "
                + "once, with a wave after the first");
        _slides.Add((wave, shelf, way));
    }

    private static int Read(string number) =>
        int.TryParse(number, out var value) ? value : throw new FormatException($"'{number}' is no number");
}
