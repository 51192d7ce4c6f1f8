using Drovane.Data;
using Drovane.GameTests.Model.Run;
using Drovane.Model;
using Drovane.Model.Achievements;
using Drovane.Model.Commands;
using Drovane.Model.Currencies;
using Drovane.Model.LiveOps.Seasons;
using Drovane.Model.LiveOps.Shops;
using Drovane.Model.Progression;
using Drovane.Model.Progression.Growth;
using Drovane.Model.Progression.LevelRewards;
using Drovane.Model.Progression.Upgrades;
using Drovane.Model.Progression.Workshop;
using Drovane.Model.Run.Ending;
using Drovane.Model.Run.Rooms;

namespace Drovane.GameTests.Model.Progression;

/// <summary>Plays the shipped game 45 minutes a day, opens every chest and improves whatever it can. How far skill leads is given.</summary>
internal sealed class NormalPlayer : IDisposable
{
    private const int RunsADay = 5;
    private const int SecondsARun = 9 * 60;

    private readonly PlayedRun _game;
    private int _coinsBefore;

    public NormalPlayer(int seed)
    {
        _game = new PlayedRun(seed);
        Model.BlackboardModel.SetToggle("World.Completed.0", true);
        LaterWorlds.AddTo(Data);
    }

    public GameData Data => _game.Player.GameData;

    public PlayerModel Model => _game.Player.Model;

    public List<string> Errors => _game.Errors;

    /// <summary>Who plays: the one with the most stars.</summary>
    public CharacterItemModel Hero => Model.CharactersModel.Items.OrderByDescending(hero => hero.Stars).ThenByDescending(hero => hero.Level).First();

    /// <summary>Of the last day.</summary>
    public int Improvements { get; private set; }

    public int CoinsEarned { get; private set; }

    public int CoinsLeft => Model.CurrencyInventory.SoftAmount;

    /// <param name="openWorld">The last world that the player has opened by the evening.</param>
    public void PlayDay(int openWorld)
    {
        (Improvements, CoinsEarned, _coinsBefore) = (0, 0, CoinsLeft);
        Model.StartSessionLate(0);
        if (Model.ShopModel.ShopItemModels.Get("WeeklyGift") is { NumberAvailableToPurchase: > 0 } gift)
            Assert.Equal(ModelCommandErrorType.Ok, PlayedRun.Do(new ShopBuyCommand(gift.Id)));
        for (var run = 0; run < RunsADay; run++)
        {
            var newest = Model.GetLastStoryWorldUnlockedId();
            // The newest world is for coins and for the next valve, others for their portrait pieces.
            var world = run % 2 == 0 ? newest : FindPieces(newest, forStars: run == 1);
            Play(world, wins: world < openWorld || Model.HasCompletedStory());
            Spend();
            _game.Player.Clock.Advance(SecondsARun);
        }

        Assert.Equal(ModelCommandErrorType.Ok, PlayedRun.Do(new ClaimDailyCardCommand("DailyFree")));
        CollectSeason();
        Spend();
        _game.Player.Clock.Advance(86400 - RunsADay * SecondsARun);
    }

    public void Dispose() => _game.Dispose();

    // Where the hero hangs who needs the fewest pieces, for its next star or its portrait.
    private int FindPieces(int newest, bool forStars) => Enumerable.Range(1, newest).MinBy(world => Data.GetGachaBox($"Boss{world}")
        .Where(row => row.Tag == "Shard").Select(row => row.Item["Shard".Length..])
        .Min(id => GetMissingPieces(id) + (Model.CharactersModel.HasUnlocked(id) == forStars ? 0 : 1000)));

    private int GetMissingPieces(string heroId)
    {
        var hero = Model.CharactersModel.Get(heroId);
        return hero is null ? Data.GetCharacter(heroId)!.UnlockShards - Model.CurrencyInventory.GetAmount("Shard" + heroId)
            : hero.Stars >= StarredItemModel.MaxStarsNormal ? 500
            : hero.UpgradeStarCost - Model.CurrencyInventory.GetAmount("Shard" + heroId);
    }

    private void Play(int world, bool wins)
    {
        Assert.Equal(ModelCommandErrorType.Ok, _game.Start(world));
        var rooms = wins ? _game.Run.RoomList.Count : 16;
        for (var room = 0; room < rooms; room++)
        {
            PlayedRun.Do(new StartRoomCommand());
            // What a fight counts.
            Model.BlackboardModel.IncreaseCounter("KillEnemy", 4);
            Model.BlackboardModel.IncreaseCounter("GetPerk", 1);
            PlayedRun.Do(new CompleteRoomCommand { TimeSpent = 20, TotalBossesKilled = room == 20 ? 1 : 0 });
        }

        Model.BlackboardModel.IncreaseCounter("TalkAngel", 1);
        _game.End(wins ? EndCoreGameCommand.Result.Complete : EndCoreGameCommand.Result.Fail);
        PlayedRun.Do(new CollectCoreGameRewards());
        while (Model.PlayerLevelModel.CanCollectRewardForLevels is [var level, ..])
            PlayedRun.Do(new CollectLevelUpCommand { Level = level });
        var track = Model.PlayerProgressionLevelRewardsModel;
        foreach (var row in Data.ProgressionLevelRewards.Where(row => track.CanCollect(0, row.PlayerLevel)))
            PlayedRun.Do(new CollectPlayerProgressionLevelRewardCommand(0, row.PlayerLevel));
        while (Model.AchievementManagerModel.AchievementsCompleted is [var done, ..])
            PlayedRun.Do(new CollectAchievementCommand(done, storeInLastGachaResult: false));
    }

    private void CollectSeason()
    {
        var pass = Model.SeasonalPassModel;
        foreach (var tier in Data.SeasonalPassRewards.Where(row => row.Season == pass.Season && row.Tokens <= pass.Tokens))
            if (!pass.HasCollectedPassReward(tier.Tokens, SeasonalPassTrackType.Free))
                PlayedRun.Do(new CollectSeasonalPassRewardCommand(tier.Tokens, tier.Season, SeasonalPassTrackType.Free, 0, false));
    }

    private void Spend()
    {
        CoinsEarned += CoinsLeft - _coinsBefore;
        OpenChests();
        while (Improve())
            Improvements++;
        _coinsBefore = CoinsLeft;
    }

    // Gems are for heroes only.
    private void OpenChests()
    {
        foreach (var chest in Model.ShopModel.ShopItemModels.Items.FindAll(item => item.NumberToPity >= 0))
            while (Cashier.CanAfford(chest.PriceCurrencyType, (int)chest.Price, currencyExchangeAllowed: false)
                && (chest.PriceCurrencyType != CurrencyType.Hard || chest.Id == "ChestGallery"))
                Assert.Equal(ModelCommandErrorType.Ok, PlayedRun.Do(new ShopBuyCommand(chest.Id)));
    }

    private int FindSlot(EquipmentItemModel item) => Model.EquipmentModel.GetSlotIndex(item.EquipmentType, needsToBeFree: true) is >= 0 and var free
        ? free
        : Model.EquipmentModel.GetSlotIndex(item.EquipmentType, needsToBeFree: false);

    private bool Improve() => GetImprovements().Any(command => PlayedRun.Do(command) == ModelCommandErrorType.Ok);

    // What costs no coins first, then the cheapest.
    private IEnumerable<IModelCommand> GetImprovements()
    {
        var (heroes, pets, gear) = (Model.CharactersModel, Model.PetCharactersModel, Model.EquipmentModel);
        if (Model.UpgradesModel.UpgradeToBeLeveledUp is not null)
            yield return new LevelUpUpgradeCommand();
        foreach (var row in Data.Characters.Where(row => heroes.CanUnlockCharacter(row.Id)))
            yield return new BuyCharacterCommand(row.Id);
        foreach (var row in Data.PetCharacters.Where(row => pets.CanUnlockPetCharacter(row.Id)))
            yield return new BuyPetCommand(row.Id);
        foreach (var hero in heroes.Items.Where(hero => hero.CanUpgradeStars))
            yield return new UpgradeCharacterStarCommand(hero.Id, false);
        foreach (var pet in pets.Items.Where(pet => pet.CanUpgradeStars))
            yield return new UpgradePetStarCommand(pet.Id, false);
        if (Model.CurrencyInventory.GetAmount(CurrencyType.MagicItemRecruitment) is > 0 and var invitations
            && Data.Characters.Where(row => !heroes.HasUnlocked(row.Id)).MinBy(row => GetMissingPieces(row.Id)) is { } invited)
            yield return new UseMagicItemCommand(CurrencyType.MagicItemRecruitment, invited.Id, invitations);
        if (FuseEquipmentItemsModelHelpers.GetNextFuseItems() is { } alike)
            yield return new FuseEquipmentItemsCommand(alike, false);
        foreach (var better in gear.EquipmentItems.Where(item => !gear.IsEquipped(item.Uid)))
            if (FindSlot(better) is >= 0 and var slot && (gear.GetEquippedEquipment(slot)?.Rarity ?? -1) < better.Rarity)
                yield return new EquipItemCommand(better.Uid, slot);

        List<(int Price, IModelCommand Command)> paid = [];
        if (Model.UpgradesModel.CanUpgradeWithSoft)
            paid.Add((Model.UpgradesModel.CurrentPrice, new LevelUpUpgradeCommandInit()));
        if (Hero.CanUpgradeOrPromoteWithSoftNoCurrencyExchange)
            paid.Add((Hero.UpgradePrice, new UpgradeCharacterCommand(Hero.Id, false)));
        if (pets.Items.FirstOrDefault() is { CanUpgradeOrPromoteWithSoft: true } firstPet)
            paid.Add((firstPet.UpgradePrice, new UpgradePetCommand(firstPet.Id, false)));
        foreach (var item in gear.EquipmentItems.Where(item => gear.IsEquipped(item.Uid) && item.CanUpgradeWithSoftCurrency))
            paid.Add((item.UpgradePrice, new UpgradeEquipmentItemCommand(item.Uid)));
        foreach (var skill in Hero.CanLearnNewSkill ? Hero.SkillTreeModel!.GetSkills().Where(skill => Hero.SkillTreeModel.CanLearn(skill.Level, skill.Index)) : [])
            if (skill.SoftCost <= CoinsLeft)
                paid.Add((skill.SoftCost, new CharacterSkillTreeLearnCommand(Hero.Id, skill.Level, skill.Index)));
        foreach (var (_, command) in paid.OrderBy(offer => offer.Price))
            yield return command;
    }
}
