using Drovane.Data;

namespace Drovane.Screens.Guilds;

/// <summary>An emblem's four parts, in the order in which they were first set.</summary>
public sealed class GuildEmblemModel
{
    private readonly OrderedDictionary<GuildEmblemComponentType, string> _components = [];

    public GuildEmblemModel() => Randomize();

    public GuildEmblemModel(string? text) => Import(text);

    public string GetComponent(GuildEmblemComponentType type) => _components.GetValueOrDefault(type, "1");

    public void SetComponent(GuildEmblemComponentType type, string id) => _components[type] = id;

    public string Export() => string.Join(',', _components.Select(part => $"{part.Key}={part.Value}"));

    public void Import(string? text)
    {
        _components.Clear();
        foreach (var piece in (text ?? "").Split(','))
            if (piece.Split('=') is [var name, var id, ..] && Enum.GetNames<GuildEmblemComponentType>().Contains(name))
                SetComponent(Enum.Parse<GuildEmblemComponentType>(name), id);
    }

    public void Randomize()
    {
        foreach (var type in Enum.GetValues<GuildEmblemComponentType>())
            if (RowsOf(type) is { Count: > 0 } rows)
                SetComponent(type, rows[Rng.Range(0, rows.Count)].Id);
    }

    internal static List<GuildEmblemData> RowsOf(GuildEmblemComponentType type) =>
        S.GameData.GuildEmblemDatas.FindAll(row => row.Type == type);
}
