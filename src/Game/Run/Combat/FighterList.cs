namespace Drovane.Run.Combat;

/// <summary>
/// Some fighters to deal with one after the other. What happens to one may ask for the next list, so each has its own,
/// given back when it is disposed of.
/// </summary>
internal readonly struct FighterList : IDisposable
{
    private static readonly Stack<List<DrovaneCharacter>> Free = new();

    private readonly List<DrovaneCharacter> _fighters;

    private FighterList(List<DrovaneCharacter> fighters) => _fighters = fighters;

    public static FighterList Take() => new(Free.TryPop(out var list) ? list : new(32));

    /// <summary>All who are listed in the room now.</summary>
    public static FighterList OfEnemies()
    {
        var list = Take();
        if (DrovaneLevelManager.Instance is { } room)
            list._fighters.AddRange(room.Enemies);
        return list;
    }

    public void AddOnce(DrovaneCharacter fighter)
    {
        if (!_fighters.Contains(fighter))
            _fighters.Add(fighter);
    }

    public List<DrovaneCharacter>.Enumerator GetEnumerator() => _fighters.GetEnumerator();

    public void Dispose()
    {
        _fighters.Clear();
        Free.Push(_fighters);
    }
}
