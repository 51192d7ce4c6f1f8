namespace Drovane.Data;

/// <summary>Finds rows of a long table by their ids. Where several have the same, the first counts.</summary>
internal sealed class RowIndex<T>(Func<T, string> idOf) where T : class
{
    // Replaced as a whole: other threads may be reading it.
    private Built? _built;

    /// <summary>Null when there is none. The table may have grown since the last time.</summary>
    public T? Find(List<T> rows, string? id)
    {
        if (id is null)
            return null;

        var built = _built;
        if (built is null || built.Rows != rows || built.Count != rows.Count)
            _built = built = Build(rows);
        return built.ById.GetValueOrDefault(id);
    }

    private Built Build(List<T> rows)
    {
        var byId = new Dictionary<string, T>(rows.Count);
        foreach (var row in rows)
            byId.TryAdd(idOf(row), row);
        return new(rows, rows.Count, byId);
    }

    private sealed record Built(List<T> Rows, int Count, Dictionary<string, T> ById);
}
