/*
 * Learns single skills of a hero or a pet and resets whole skill trees. Each of the two jobs has a
 * base class whose Execute checks everything, changes the tree, moves the currencies and starts
 * publishing the result to the guild. The derived commands say whose tree it is, how the payment
 * is named, which words the log uses and what to publish. The rules of the tree itself, such as
 * which skill opens which, are left to SkillTreeBase.
 */
using Drovane.Model.Commands;
using Drovane.Model.Currencies;
using Drovane.Social;

namespace Drovane.Model.Progression;

/// <summary>What the log calls heroes and pets.</summary>
public sealed record SkillTreeWords(string Owner, string Tree, string Row)
{
    /// <summary>
    /// These words go into refusal messages only and decide nothing.
    /// </summary>
    public static readonly SkillTreeWords Hero = new("character", "skill tree", "SkillTreeData");
    public static readonly SkillTreeWords Pet = new("pet character", "pet skill tree", "PetSkillTreeData");
}

/// <summary>Learns a skill for rings and coins.</summary>
public abstract class SkillTreeLearnCommandBase(string id, int level, int index, string action, SkillTreeWords words) : IModelCommand
{
    public int Level { get; } = level;

    public int Index { get; } = index;

    /// <summary>
    /// Null if the player has no such hero or pet, which Execute refuses.
    /// </summary>
    protected abstract StarredItemModel? Owner { get; }

    /// <summary>
    /// CharacterSkillTreeLearnCommand appears in the log as CharacterSkillTreeLearn.
    /// </summary>
    private string Name => GetType().Name.Replace("Command", "");

    public ModelCommandErrorType Execute()
    {
        if (Owner is not { } owner)
            return CommandHelpers.Refuse($"{Name}: character not found. '{id}'");
        if (owner.Tree is not { } tree)
            return CommandHelpers.Refuse($"{Name}: {words.Owner} has no {words.Tree}. '{id}'");
        // Has to come before CanLearn, which does not check that the skill exists: on level 0 it
        // says yes to any place not yet learned.
        if (tree.Find(Level, Index) is not { } row)
            return Refuse($"no {words.Row}.");
        // CanLearn is false for a learned skill too; asking first gives this case its own message.
        if (tree.HasLearned(Level, Index))
            return Refuse($"{words.Owner} has has already learned.");
        if (owner.Stars < row.StarNeeded)
            return Refuse("not enough stars.");
        // Looks at the order of skills only, as stars and prices are checked here. If levels 1 and
        // 2 have two skills each, skill 2-1 needs 1-1, stored as 11.
        if (!tree.CanLearn(Level, Index))
            return Refuse("character cannot learn that.");
        // Rings must be held in full, while coins may be made up by exchange. Both are checked
        // before either is paid, so a player short of coins doesn't lose rings.
        if (!Cashier.CanAfford(CurrencyType.Ring, row.RingsCost, currencyExchangeAllowed: false)
            || !Cashier.CanAfford(CurrencyType.Soft, row.SoftCost, currencyExchangeAllowed: true))
            return Refuse("Cannot afford rings:", ModelCommandErrorType.NotEnoughCurrency);

        tree.Learn(Level, Index);
        // Both payments carry the skill as level and place, such as "2-1".
        Cashier.Pay(CurrencyType.Ring, row.RingsCost, currencyExchangeAllowed: false, action, id, $"{Level}-{Index}");
        Cashier.Pay(CurrencyType.Soft, row.SoftCost, currencyExchangeAllowed: true, action, id, $"{Level}-{Index}");
        // Started after the tree has changed, and not awaited: the skill stays learned whatever
        // becomes of the guild update.
        PublishAsync().WrapErrors();
        return ModelCommandErrorType.Ok;
    }

    protected abstract Task PublishAsync();

    private ModelCommandErrorType Refuse(string why, ModelCommandErrorType result = ModelCommandErrorType.Error) =>
        CommandHelpers.Refuse($"{Name}: {why} '{id}' {Level}-{Index}", result);
}

/// <summary>Forgets all skills for gems and gives their rings back.</summary>
public abstract class SkillTreeResetCommandBase(string id, int cost, string action, SkillTreeWords words) : IModelCommand
{
    protected abstract StarredItemModel? Owner { get; }

    public ModelCommandErrorType Execute()
    {
        if (Owner is not { } owner)
            return Refuse($"{words.Owner} not found.");
        if (owner.Tree is not { } tree)
            return Refuse($"{words.Owner} has no {words.Tree}.");
        if (!Cashier.CanAfford(CurrencyType.Hard, cost, currencyExchangeAllowed: false))
            return Refuse("not enough currency.", ModelCommandErrorType.NotEnoughCurrency);

        // Must be summed before Reset empties the list of learned skills. The refund follows the
        // ring costs in the present data: skills for 5 and 10 rings give "Ring:15". Learned
        // numbers without a row in this tree add nothing, and coins are not returned.
        var rings = tree.GetSkills().Where(skill => tree.HasLearned(skill.Level, skill.Index)).Sum(skill => skill.RingsCost);
        // A sum of 0, from an empty tree or from skills without a ring cost, would make an empty
        // reward, so nothing is granted or shown.
        if (rings > 0)
            CommandHelpers.GrantAndShow(
                S.PlayerModel.GachaModel.GetGachaRewards($"{CurrencyType.Ring}:{rings}"), canOverflowSoftLimit: true, action);
        tree.Reset();
        Cashier.Pay(CurrencyType.Hard, cost, currencyExchangeAllowed: false, action, id);
        PublishAsync().WrapErrors();
        return ModelCommandErrorType.Ok;
    }

    /// <summary>
    /// Called once the tree is empty, so what is published no longer has the old skills.
    /// </summary>
    protected abstract Task PublishAsync();

    private ModelCommandErrorType Refuse(string why, ModelCommandErrorType result = ModelCommandErrorType.Error) =>
        CommandHelpers.Refuse($"{GetType().Name}: {why} '{id}'", result);
}

public sealed class CharacterSkillTreeLearnCommand(string characterId, int level, int index)
    : SkillTreeLearnCommandBase(characterId, level, index, "skill_tree_learn", SkillTreeWords.Hero)
{
    public string CharacterId { get; } = characterId;

    /// <summary>
    /// Looked up at each use and not kept from construction, so the command works on the player
    /// model as it is when executed.
    /// </summary>
    protected override StarredItemModel? Owner => S.PlayerModel.CharactersModel.Get(CharacterId);

    protected override Task PublishAsync() => GuildSharedCharactersManager.UpdateCharacterAsync(CharacterId);
}

/// <summary>
/// Cost is static because arguments to a base constructor cannot use instance members. It is read
/// when the command is created, and that price then holds for the check and the payment.
/// </summary>
public sealed class CharacterSkillTreeResetCommand(string characterId)
    : SkillTreeResetCommandBase(characterId, Cost, "skill_tree_reset", SkillTreeWords.Hero)
{
    /// <summary>In gems.</summary>
    public static int Cost => S.GameData.GetConfig("SkillTree.Reset", 100);

    public string CharacterId { get; } = characterId;

    protected override StarredItemModel? Owner => S.PlayerModel.CharactersModel.Get(CharacterId);

    protected override Task PublishAsync() => GuildSharedCharactersManager.UpdateCharacterAsync(CharacterId);
}

public sealed class PetCharacterSkillTreeLearnCommand(string petCharacterId, int level, int index)
    : SkillTreeLearnCommandBase(petCharacterId, level, index, "pet_skill_tree_learn", SkillTreeWords.Pet)
{
    public string PetCharacterId { get; } = petCharacterId;

    protected override StarredItemModel? Owner => S.PlayerModel.PetCharactersModel.Get(PetCharacterId);

    /// <summary>
    /// Takes no id, unlike the update for heroes, so it is the same call whichever pet learned the
    /// skill.
    /// </summary>
    protected override Task PublishAsync() => GuildSharedCharactersManager.UpdatePetCharacterAsync();
}

/// <summary>
/// The price has a setting of its own, so resetting a pet can cost something else than resetting a
/// hero.
/// </summary>
public sealed class PetCharacterSkillTreeResetCommand(string petCharacterId)
    : SkillTreeResetCommandBase(petCharacterId, Cost, "pet_skill_tree_reset", SkillTreeWords.Pet)
{
    /// <summary>In gems.</summary>
    public static int Cost => S.GameData.GetConfig("PetSkillTree.Reset", 100);

    public string PetCharacterId { get; } = petCharacterId;

    protected override StarredItemModel? Owner => S.PlayerModel.PetCharactersModel.Get(PetCharacterId);

    protected override Task PublishAsync() => GuildSharedCharactersManager.UpdatePetCharacterAsync();
}
