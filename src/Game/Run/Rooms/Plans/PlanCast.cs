namespace Drovane.Run.Rooms;

/// <summary>Who comes where, wave after wave: "Beetle 3 5, Lampwasp 1; Spitter 2".</summary>
internal sealed class PlanCast
{
    private const string Staff = "Enemy";

    private readonly List<(char Place, string Who, int Wave)> _visits = [];

    public PlanCast(string text)
    {
        foreach (var wave in text.Split(';', StringSplitOptions.RemoveEmptyEntries))
        {
            Count++;
            foreach (var group in wave.Split(','))
                Add(group.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries));
        }
    }

    /// <summary>Waves.</summary>
    public int Count { get; }

    /// <summary>Waves count from 1.</summary>
    public IReadOnlyList<(char Place, string Who, int Wave)> Visits => _visits;

    public IEnumerable<char> Places => _visits.Select(v => v.Place);

    /// <summary>The templates that come there, and with which waves, from 1.</summary>
    public IEnumerable<(string Who, int Wave)> At(char place) => _visits.Where(v => v.Place == place).Select(v => (v.Who, v.Wave));

    private void Add(string[] words)
    {
        if (words.Length < 2)
            throw new FormatException($"'{string.Join(' ', words)}' should be a name and the places where they come in");

        // Most of the staff is called after what it was: EnemyBeetle.
        var who = Assets.Template(Staff + words[0]) is null ? words[0] : Staff + words[0];
        foreach (var place in words.Skip(1))
        {
            if (place.Length != 1 || !PlanGrid.IsPlace(place[0]))
                throw new FormatException($"'{place}' is no place for staff");
            if (_visits.Exists(v => v.Place == place[0] && v.Wave == Count))
                throw new FormatException($"two come to place {place} in wave {Count}");
            _visits.Add((place[0], who, Count));
        }
    }
}
