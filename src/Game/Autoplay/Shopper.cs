/*
 * Spends and collects for the player between runs, all through model commands. CollectRewards,
 * Spend and ChooseCompany can each be called alone, but share the choice of Hero, which is worked
 * out from the model at every use and may change after a purchase. Spend opens chests first, then
 * takes one improvement at a time from GetImprovements until none is accepted. Do throws when a
 * command is refused, while TryDo only reports it, so each loop either moves on or ends.
 */
using Drovane.Model;
using Drovane.Model.Achievements;
using Drovane.Model.Commands;
using Drovane.Model.Currencies;
using Drovane.Model.LiveOps;
using Drovane.Model.Progression;

namespace Drovane.Autoplay;

/// <summary>What a player does between two runs: collects what is due, opens every chest and improves whatever can be paid for.</summary>
public static class Shopper
{
    private const double StrengthOfAStar = 1.265d;
    /// <summary>
    /// Keeps the bot from changing heroes over small differences: another must be worth over 15%
    /// more than the current one. One star more is enough at equal levels, as 1.265 is above 1.15.
    /// </summary>
    private const double WorthOfAHabit = 1.15d;

    /// <summary>Who plays: the strongest, once levels are bought again as far as they are cheap.</summary>
    public static CharacterItemModel Hero => Heroes.First();

    /// <summary>The strongest first.</summary>
    public static IEnumerable<CharacterItemModel> Heroes => Model.CharactersModel.Items.OrderByDescending(GetWorth);

    private static PlayerModel Model => S.PlayerModel;

    private static int CoinsLeft => Model.CurrencyInventory.SoftAmount;

    /// <summary>Of player levels and achievements.</summary>
    public static void CollectRewards()
    {
        // The list is read again after each command and its first entry taken, so the loop ends
        // when collecting has emptied it.
        while (Model.PlayerLevelModel.CanCollectRewardForLevels is [var level, ..])
            Do(new CollectLevelUpCommand { Level = level });
        var track = Model.PlayerProgressionLevelRewardsModel;
        foreach (var row in S.GameData.ProgressionLevelRewards.Where(row => track.CanCollect(0, row.PlayerLevel)))
            Do(new CollectPlayerProgressionLevelRewardCommand(0, row.PlayerLevel));
        while (Model.AchievementManagerModel.AchievementsCompleted is [var done, ..])
            Do(new CollectAchievementCommand(done, storeInLastGachaResult: false));
    }

    /// <summary>How many things were improved.</summary>
    public static int Spend()
    {
        OpenChests();
        var improvements = 0;
        // Any stops at the first command that succeeds, and refused ones are passed over. The list
        // then starts afresh, because one purchase changes prices, coins and what is possible.
        // Chests opened above are not counted.
        while (GetImprovements().Any(TryDo))
            improvements++;
        return improvements;
    }

    /// <summary>The wing whose boss has pieces for whoever is played or needs the fewest, for the next star or for the portrait.</summary>
    public static int FindWingWithPieces(int newest, bool forStars) => Enumerable.Range(1, newest).MinBy(wing =>
        S.GameData.GetGachaBox($"Boss{wing}").Where(row => row.Tag == "Shard").Select(row => row.Item["Shard".Length..])
        .Min(id => GetMissingPieces(id) + (id == Hero.Id ? 0 : 500) + (Model.CharactersModel.HasUnlocked(id) == forStars ? 0 : 1000)));

    /// <summary>Who is played from now on, and the pet that grows with them.</summary>
    public static void ChooseCompany()
    {
        if (Hero.Id != Model.CurrentCharacter)
            Do(new SelectCharacterCommand(Hero.Id));
        if (Model.PetCharactersModel.Items.FirstOrDefault()?.Id is { } pet && pet != Model.PetCharactersModel.SelectedPetCharacterId)
            Do(new SelectPetCharacterCommand(pet));
    }

    /// <summary>
    /// The fewer, the better for FindWingWithPieces, which adds 500 for anyone but Hero and 1000
    /// for a hero whose unlocked state does not fit forStars. With both fitting, Hero missing 400
    /// counts 400 and wins over another missing 30, who counts 530.
    /// </summary>
    private static int GetMissingPieces(string heroId)
    {
        var hero = Model.CharactersModel.Get(heroId);
        // A locked hero is measured by the pieces for unlocking, an unlocked one by those for the
        // next star. At the star limit there is no next star, so a flat 500 puts the hero behind
        // those who miss less. The result is negative when more pieces are held than needed.
        return hero is null ? S.GameData.GetCharacter(heroId)!.UnlockShards - Model.CurrencyInventory.GetAmount("Shard" + heroId)
            : hero.Stars >= StarredItemModel.MaxStarsNormal ? 500
            : hero.UpgradeStarCost - Model.CurrencyInventory.GetAmount("Shard" + heroId);
    }

    private static double GetWorth(CharacterItemModel hero)
    {
        // Levels are cheap to catch up, so nobody counts as lower than two thirds of the highest
        // level, rounded down. With a highest level of 20, a hero of level 5 is valued as level
        // 13.
        var level = Math.Max(hero.Level, Model.CharactersModel.Items.Max(one => one.Level) * 2 / 3);
        // Two factors grow with the level and are multiplied, and each star multiplies the result
        // again. At level 13 without stars that is 61 times 883, or 53863.
        return Math.Pow(StrengthOfAStar, hero.Stars) * (22d + 3d * level) * (480d + 31d * level)
            * (hero.Id == Model.CurrentCharacter ? WorthOfAHabit : 1d);
    }

    internal static bool TryDo(IModelCommand command) => S.ModelCommandManager.Execute(command) == ModelCommandErrorType.Ok;

    // Whoever asks again until it is done would ask for ever.
    private static void Do(IModelCommand command)
    {
        if (!TryDo(command))
            throw new InvalidOperationException($"{command.GetType().Name} was refused");
    }

    // Gems are for heroes only, first of all for the one who plays.
    private static void OpenChests()
    {
        // The colon closes the id, so that "ShardA:" is not found in a box that holds "ShardAb:".
        var ownPieces = $"Shard{Hero.Id}:";
        var offer = Model.ShopModel.ShopItemModels.Items.Find(item => item.NumberAvailableToPurchase != 0 && item.CanShow()
            && item.ShopItemData!.Box.Contains(ownPieces, StringComparison.Ordinal));
        // Without an offer the comparison with null is false, so nothing is saved for. An offer at
        // 300 with 200 gems in hand does set it, and the gems are then kept from the chests below.
        var isSaving = offer?.Price > Model.CurrencyInventory.HardAmount;
        if (offer is not null && !isSaving)
            Do(new ShopBuyCommand(offer.Id));
        // Each chest is bought until its own currency runs short, without exchanging another for
        // it. Gems open only "ChestGallery", and not while saving.
        foreach (var chest in Model.ShopModel.ShopItemModels.Items.FindAll(item => item.NumberToPity >= 0))
            while (Cashier.CanAfford(chest.PriceCurrencyType, (int)chest.Price, currencyExchangeAllowed: false)
                && (chest.PriceCurrencyType != CurrencyType.Hard || (chest.Id == "ChestGallery" && !isSaving)))
                Do(new ShopBuyCommand(chest.Id));
    }

    /// <summary>
    /// Prefers a free slot, so that nothing is replaced while there is room. The result can be
    /// negative, which the caller has to check.
    /// </summary>
    private static int FindSlot(EquipmentItemModel item) =>
        Model.EquipmentModel.GetSlotIndex(item.EquipmentType, needsToBeFree: true) is >= 0 and var free
        ? free
        : Model.EquipmentModel.GetSlotIndex(item.EquipmentType, needsToBeFree: false);

    // What costs no coins first, then what costs least.
    private static IEnumerable<IModelCommand> GetImprovements()
    {
        // Runs lazily: Spend executes each command before the next is worked out, so the paid part
        // at the end is reached only when everything before it was absent or refused.
        var (heroes, pets, gear) = (Model.CharactersModel, Model.PetCharactersModel, Model.EquipmentModel);
        if (Model.UpgradesModel.UpgradeToBeLeveledUp is not null)
            yield return new LevelUpUpgradeCommand();
        foreach (var row in S.GameData.Characters.Where(row => heroes.CanUnlockCharacter(row.Id)))
            yield return new BuyCharacterCommand(row.Id);
        foreach (var row in S.GameData.PetCharacters.Where(row => pets.CanUnlockPetCharacter(row.Id)))
            yield return new BuyPetCommand(row.Id);
        foreach (var hero in heroes.Items.Where(hero => hero.CanUpgradeStars))
            yield return new UpgradeCharacterStarCommand(hero.Id, false);
        foreach (var pet in pets.Items.Where(pet => pet.CanUpgradeStars))
            yield return new UpgradePetStarCommand(pet.Id, false);
        foreach (var row in S.GameData.Keepsakes.Where(row => Model.KeepsakesModel.CanUnlockKeepsake(row.Id)))
            yield return new BuyKeepsakeCommand(row.Id);
        foreach (var keepsake in Model.KeepsakesModel.Items.Where(keepsake => keepsake.CanUpgradeStars))
            yield return new UpgradeKeepsakeCommand(keepsake.Id);
        // All invitations go at once to the locked hero who misses the fewest pieces.
        if (Model.CurrencyInventory.GetAmount(CurrencyType.MagicItemRecruitment) is > 0 and var invitations
            && S.GameData.Characters.Where(row => !heroes.HasUnlocked(row.Id)).MinBy(row => GetMissingPieces(row.Id)) is { } invited)
            yield return new UseMagicItemCommand(CurrencyType.MagicItemRecruitment, invited.Id, invitations);
        // Pets are not compared: the first locked one in the game data gets them all.
        if (Model.CurrencyInventory.GetAmount(CurrencyType.MagicItemRecruitmentPets) is > 0 and var baskets
            && S.GameData.PetCharacters.Find(row => !pets.HasUnlocked(row.Id)) is { } stray)
            yield return new UseMagicItemCommand(CurrencyType.MagicItemRecruitmentPets, stray.Id, baskets);
        if (Model.CurrencyInventory.GetAmount(CurrencyType.MagicItemGymPass) is > 0 and var lessons)
            yield return new UseMagicItemCommand(CurrencyType.MagicItemGymPass, Hero.Id, lessons);
        if (Model.CurrencyInventory.GetAmount(CurrencyType.MagicItemGymPassPets) is > 0 and var walks
            && pets.Items.FirstOrDefault() is { } walked)
            yield return new UseMagicItemCommand(CurrencyType.MagicItemGymPassPets, walked.Id, walks);
        if (FuseEquipmentItemsModelHelpers.GetNextFuseItems() is { } alike)
            yield return new FuseEquipmentItemsCommand(alike, false);
        // An empty slot counts as rarity -1, so any item of rarity 0 or more may fill it. The
        // comparison is strict, because two items of equal rarity would otherwise replace each
        // other without end in Spend.
        foreach (var better in gear.EquipmentItems.Where(item => !gear.IsEquipped(item.Uid)))
            if (FindSlot(better) is >= 0 and var slot && (gear.GetEquippedEquipment(slot)?.Rarity ?? -1) < better.Rarity)
                yield return new EquipItemCommand(better.Uid, slot);

        // The price here only sets the order and is not passed to the command. The hero's is
        // halved: an upgrade at 300 counts as 150 and goes before gear at 200.
        List<(int Price, IModelCommand Command)> paid = [];
        if (Model.UpgradesModel.CanUpgradeWithSoft)
            paid.Add((Model.UpgradesModel.CurrentPrice, new LevelUpUpgradeCommandInit()));
        // Everybody looks at the hero first, and lets gear wait for him.
        if (Hero.CanUpgradeOrPromoteWithSoftNoCurrencyExchange)
            paid.Add((Hero.UpgradePrice / 2, new UpgradeCharacterCommand(Hero.Id, false)));
        if (pets.Items.FirstOrDefault() is { CanUpgradeOrPromoteWithSoft: true } firstPet)
            paid.Add((firstPet.UpgradePrice, new UpgradePetCommand(firstPet.Id, false)));
        foreach (var item in gear.EquipmentItems.Where(item => gear.IsEquipped(item.Uid) && item.CanUpgradeWithSoftCurrency))
            paid.Add((item.UpgradePrice, new UpgradeEquipmentItemCommand(item.Uid)));
        // The skill tree is touched only when Hero can learn something. A skill that costs exactly
        // the coins left still qualifies.
        foreach (var skill in Hero.CanLearnNewSkill ? Hero.SkillTreeModel!.GetSkills()
            .Where(skill => Hero.SkillTreeModel.CanLearn(skill.Level, skill.Index)) : [])
            if (skill.SoftCost <= CoinsLeft)
                paid.Add((skill.SoftCost, new CharacterSkillTreeLearnCommand(Hero.Id, skill.Level, skill.Index)));
        // Later offers get their turn only if the cheaper ones were refused; after a success Spend
        // asks for a new list with new prices.
        foreach (var (_, command) in paid.OrderBy(offer => offer.Price))
            yield return command;
    }
}
