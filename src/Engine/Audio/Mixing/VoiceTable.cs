namespace Drovane.Engine;

/// <summary>Who sounds at present. Says who may join, and who has to make room.</summary>
internal sealed class VoiceTable(int size)
{
    private readonly Entry[] _entries = new Entry[size];

    public int Count => _entries.Length;

    /// <summary>How far music yields to those that sound.</summary>
    public float Duck
    {
        get
        {
            var most = 0f;
            foreach (var entry in _entries)
                if (entry.Sound?.Group is { } group)
                    most = MathF.Max(most, group.Duck);
            return most;
        }
    }

    /// <summary>
    /// The place a sound may take; −1 if enough like it sound already or all others matter more. What sounds there must end.
    /// </summary>
    public int FindPlace(Sound sound)
    {
        var (same, alike, free, least, oldest) = (0, 0, -1, -1, -1);
        for (var i = 0; i < _entries.Length; i++)
        {
            if (_entries[i].Sound is not { } other)
            {
                free = i;
                continue;
            }
            if (other == sound)
                same++;
            if (other.Group == sound.Group)
            {
                alike++;
                if (oldest < 0 || _entries[i].Since < _entries[oldest].Since)
                    oldest = i;
            }
            if (least < 0 || Order(i).CompareTo(Order(least)) < 0)
                least = i;
        }
        if (same >= sound.Max)
            return -1;
        if (sound.Group is { } group && alike >= group.Max)
            return group.Renews ? oldest : -1;

        return free >= 0 ? free : Order(least).Priority <= Priority(sound) ? least : -1;
    }

    public void Take(int place, Sound sound, double now) => _entries[place] = new(sound, now);

    public void Free(int place) => _entries[place] = default;

    private static int Priority(Sound sound) => sound.Group?.Priority ?? 0;

    // Among equals the oldest goes.
    private (int Priority, double Since) Order(int place) => (Priority(_entries[place].Sound!), _entries[place].Since);

    private readonly record struct Entry(Sound? Sound, double Since);
}
