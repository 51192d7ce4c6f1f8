using Drovane.Data;
using Newtonsoft.Json;

namespace Drovane.Model.Progression;

/// <summary>
/// The skills that a hero or a pet has learned. They stand in levels of one or two, and a skill's number is its level × 10
/// plus its place in the level.
/// </summary>
[JsonObject(MemberSerialization.OptIn)]
public abstract class SkillTreeBase
{
    private const int PlacesInLevel = 10;

    private Table? _table;

    [JsonProperty("I")] public int SkillTreeId { get; set; }

    [JsonProperty("L")] public List<int> Learned { get; set; } = [];

    /// <summary>The skills of all trees.</summary>
    protected abstract IReadOnlyList<ISkillData> Rows { get; }

    // The stats of one hero ask the trees of all others, and the table is long.
    private ISkillData[] OwnRows
    {
        get
        {
            var rows = Rows;
            if (_table is not { } table || table.All != rows || table.Count != rows.Count || table.TreeId != SkillTreeId)
                _table = table = new(rows, rows.Count, SkillTreeId, [.. rows.Where(row => row.Id == SkillTreeId)]);
            return table.Own;
        }
    }

    /// <summary>Learned or not.</summary>
    public IEnumerable<ISkillData> GetSkills() => OwnRows;

    public bool HasLearned(int level, int index) => Learned.Contains(level * PlacesInLevel + index);

    /// <summary>
    /// A skill needs the one below it, or either of two if it stands alone above them. Stars and prices are not looked at.
    /// </summary>
    public bool CanLearn(int level, int index)
    {
        if (HasLearned(level, index))
            return false;
        if (level == 0)
            return true;
        if (Find(level - 1, 1) is null)
            return HasLearned(level - 1, 0);
        return Find(level, 1) is null ? HasLearned(level - 1, 0) || HasLearned(level - 1, 1) : HasLearned(level - 1, index);
    }

    public void Learn(int level, int index)
    {
        if (!HasLearned(level, index))
            Learned.Add(level * PlacesInLevel + index);
    }

    public void Reset() => Learned.Clear();

    internal ISkillData? Find(int level, int index)
    {
        foreach (var row in OwnRows)
            if (row.Level == level && row.Index == index)
                return row;
        return null;
    }

    protected ISkillData? Find(int nodeId) => Find(nodeId / PlacesInLevel, nodeId % PlacesInLevel);

    private sealed record Table(IReadOnlyList<ISkillData> All, int Count, int TreeId, ISkillData[] Own);
}
