using Drovane.Data;
using Drovane.Model.Currencies;
using Drovane.Model.Inventories;

namespace Drovane.Model.Progression;

/// <summary>Heroes or pets of the player, and what their shards are good for.</summary>
/// <param name="shardPrefix">Shards are named after it and their owner.</param>
/// <param name="randomPrefix">So begin the ids of shards whose owner is drawn.</param>
/// <param name="settings">What becomes of shards that no star needs any more.</param>
public abstract partial class StarredInventoryModel<T>(string shardPrefix, string randomPrefix, ShardConversionConfig settings)
    : InventoryModel<T>, IBlackboardStatistics where T : StarredItemModel, new()
{
    protected abstract IReadOnlyList<IStarredData> Rows { get; }

    public bool HasUnlocked(string? characterId) => Get(characterId) is not null;

    public abstract void UpdateBlackboardStats();

    /// <summary>Gives the player a new one, or leaves the known one as it is. Null when the game data has none of this id.</summary>
    public T? AddCharacter(string characterId)
    {
        if (FindRow(characterId) is not { } row)
            return null;

        var item = GetOrCreate(characterId);
        CreateMissingTree(item, row.SkillTreeId);
        return item;
    }

    protected abstract void CreateMissingTree(T item, int skillTreeId);

    internal IStarredData? FindRow(string? id)
    {
        foreach (var row in Rows)
            if (row.Id == id)
                return row;
        return null;
    }

    protected bool CanUnlock(IStarredData? row) => row is not null && !HasUnlocked(row.Id)
        && Cashier.CanAfford(row.CurrencyType, row.UnlockShards, currencyExchangeAllowed: false);
}
