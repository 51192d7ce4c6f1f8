using Drovane.App;
using Drovane.Model;
using Drovane.Model.Achievements;
using Drovane.Model.Commands;
using Drovane.Model.LiveOps;
using Drovane.Model.Progression;
using Drovane.Model.Records;
using Drovane.Model.Run;
using Drovane.Social;

namespace Drovane.DebugTools;

/// <summary>Applies a whole preset. Where it asks for more than the tables hold, it stops at their end.</summary>
public sealed class KickStartInterpreterGame(string json)
    : KickStartInterpreter(JsonSerialization.DeserializeObject<KickStartConfigItemGame[]>(json)!)
{
    private const string FirstPet = "Cat";
    private const int FirstWorldWithKeys = 10;
    private const int CastleKeys = 12;
    private const int MiniGameTickets = 25;
    private const string MemberName = "Mirabel";

    public override void Interpret(KickStartConfigItem preset, IReadOnlyDictionary<string, bool>? completedTutorials = null)
    {
        base.Interpret(preset, completedTutorials);
        if (preset is not KickStartConfigItemGame game)
            return;

        // Whatever there is to learn in the lobby, the first run lies behind him.
        S.PlayerModel.AllowEnterMeta = true;
        Tutorials.Complete(Tutorials.Controls);
        Run(new SetCurrencyDebugCommand(CurrencyType.Skin, game.SkinTokens));
        GiveEquipment(game);
        DebugCommand.Borrowing(CurrencyType.Soft, () => BuyUpgrades(game.NumberUpgrades));
        GiveHeroes(game);
        GivePets(game);
        ReachWorld(game.WorldId);
        Run(new ResetAchievementsJustCompleted());
        CompleteTrials(game);
        foreach (var castle in S.GameData.ElementalTowers.Where(_ => game.WorldId >= FirstWorldWithKeys))
            Run(new SetCurrencyDebugCommand(castle.CurrencyType, CastleKeys));
        GiveKeepsakes(game);
        GiveTickets();
        if (game.Items.Length > 0)
            GiveItems(game.Items);
        S.PlayerModel.SavePlayerProfile();
        if (!game.JoinGuild)
            return;

        // A screen that opened before would show him without one.
        GameLaunch.Preparing = JoinGuildAsync();
        GameLaunch.Preparing.WrapErrors();
    }

    // On a server of his own there are only the staff's.
    private static async Task JoinGuildAsync()
    {
        Run(new SetPlayerNameCommand(MemberName));
        if (S.GuildsService is not { } guilds)
            return;

        var found = await guilds.SearchGuilds(new GuildSearchParameters { Region = CountriesService.AnyCode });
        var level = S.PlayerModel.PlayerLevelModel.Level;
        if (found?.Guilds.Where(guild => guild.Metadata.MinPower <= level).MaxBy(guild => guild.Metadata.MinPower) is { } guild)
            await guilds.JoinGuildAsync(guild);
    }

    private static void GiveEquipment(KickStartConfigItemGame preset)
    {
        if (preset.EquipmentRarity == KickStartConfigItem.NoEquipment)
            return;

        var rarity = Math.Min(preset.EquipmentRarity, EquipmentItemModel.TotalNumberRarities - 1);
        var level = Math.Min(preset.EquipmentLevel, S.GameData.GetEquipmentRarities(rarity)!.MaxLevel);
        Run(new GiveEquipmentItemsDebugCommand(rarity, level, amount: 1, equip: true, preset.UnlockedEquipmentItems));
    }

    private static void BuyUpgrades(int count)
    {
        for (var i = 0; i < count && S.PlayerModel.UpgradesModel.CanUpgradeWithSoft; i++)
        {
            Run(new LevelUpUpgradeCommandInit());
            Run(new LevelUpUpgradeCommand());
        }
    }

    private static void GiveHeroes(KickStartConfigItemGame preset)
    {
        if (preset.UnlockCharacters)
        {
            Run(new UnlockAllCharactersDebugCommand());
            if (preset.CharacterLevels > 0)
                Run(new SetCharactersLevelDebugCommand(preset.CharacterLevels));
            if (preset.CharacterStars > 0)
                Run(new SetCharactersStarsDebugCommand(preset.CharacterStars));
        }
        DebugSkillTrees.UnlockHeroSkillsBelow(preset.UnlockedSkillTreeLevel);
    }

    private static void GivePets(KickStartConfigItemGame preset)
    {
        if (preset.UnlockPetCharacters)
        {
            Run(new UnlockAllPetCharactersDebugCommand());
            if (preset.PetCharacterLevels > 0)
                Run(new SetPetCharactersLevelDebugCommand(preset.PetCharacterLevels));
            Run(new SetPetCharactersStarsDebugCommand(preset.PetCharacterStars));
        }
        if (preset.UnlockAllPetSkillTrees)
            DebugSkillTrees.UnlockPetSkills();
        if (preset.EquipPet)
            S.PlayerModel.EquipmentModel.SetPet(0, FirstPet);
    }

    private static void ReachWorld(int worldId)
    {
        var player = S.PlayerModel;
        for (var world = 0; world < Math.Min(worldId, player.StoryWorldNumbers); world++)
        {
            Run(new SelectWorldCommand(world));
            Run(new CompleteLevelsDebugCommand(S.GameData.GetRoomNumber(world)));
        }
        Run(new SelectWorldCommand(player.IsWorldLocked(worldId) ? player.GetLastStoryWorldUnlockedId() : worldId));
    }

    private static void CompleteTrials(KickStartConfigItemGame preset)
    {
        if (preset.UnlockAllTrials)
        {
            Run(new CompleteTrialsDifficultyDebugCommand(TrialDifficulty.Veteran));
            Run(new CompleteTrialsDifficultyDebugCommand(TrialDifficulty.Elite));
        }
        if (preset.TrialsMasteryLevel > 0)
            Run(new SetMasteryLevelDebugCommand(preset.TrialsMasteryLevel));
    }

    // A cycle takes the tickets of the last one away when it begins.
    private static void GiveTickets()
    {
        var offers = S.PlayerModel.LiveOpsModel;
        offers.UpdateMiniGames();
        foreach (var game in new[] { offers.MiniGameEventModel, offers.GamifiedGachaEventModel })
            if (game?.MiniGameEventData is { } cycle)
                Run(new SetCurrencyDebugCommand(cycle.Currency, MiniGameTickets));
    }

    // A season and an event, too, begin with empty pockets.
    private static void GiveItems(string[] items)
    {
        Run(new UpdateSeasonalPassCommand());
        Run(new UpdateActiveLiveEventCommand(resetPlayedEventId: false));
        foreach (var item in items)
            S.PlayerModel.AddReward(new(item), canOverflowSoftLimit: true);
    }

    private static void GiveKeepsakes(KickStartConfigItemGame preset)
    {
        if (!preset.UnlockKeepsakes)
            return;

        Run(new UnlockAllKeepsakesDebugCommand());
        if (preset.KeepsakeStars > 0)
            Run(new SetKeepsakesStarsDebugCommand(preset.KeepsakeStars));
    }
}
