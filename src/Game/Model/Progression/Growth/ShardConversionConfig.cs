namespace Drovane.Model.Progression;

/// <summary>What surplus shards are worth. Heroes and pets have settings of their own.</summary>
/// <param name="ringsKey">Names the setting for rings.</param>
/// <param name="superShardPrefix">Stands before the settings for super shards.</param>
public sealed class ShardConversionConfig(string ringsKey, string superShardPrefix)
{
    public int RingsPerShard => S.GameData.GetConfig(ringsKey, 3);

    /// <summary>Converted shards that make a super shard.</summary>
    public int ShardsPerSuperShard => S.GameData.GetConfig($"{superShardPrefix}ShardConvertedAmountToGetSuperShard", 10);

    /// <summary>In percent: each converted shard may be worth a super shard at once.</summary>
    public int SuperShardChance => S.GameData.GetConfig($"{superShardPrefix}ChanceToGetGetSuperShard", 10);
}
