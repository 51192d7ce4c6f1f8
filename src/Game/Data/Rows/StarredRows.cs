using Drovane.Model;

namespace Drovane.Data;

/// <summary>What the rows of heroes and pets share: their pieces unlock them and buy their stars.</summary>
public interface IStarredData
{
    string Id { get; }

    bool DropOnlyIfYouOwn { get; }

    bool DoNotDropFromCharacterShard { get; }

    int StartStar { get; }

    CurrencyType CurrencyType { get; }

    CurrencyType SuperCurrencyType { get; }

    int UnlockShards { get; }

    List<int> UpgradeShards { get; }

    int SkillTreeId { get; }
}

/// <summary>What skills of heroes and pets share: a place in a tree, and a price.</summary>
public interface ISkillData
{
    int Id { get; }

    int Level { get; }

    int Index { get; }

    int RingsCost { get; }

    int SoftCost { get; }

    int StarNeeded { get; }
}
