using Drovane.Data;

namespace Drovane.Model.Run;

/// <summary>
/// The Gauntlet: the hero starts with nothing, and in some rooms chooses one of three things. Whatever is chosen is as
/// strong as the best of its kind that the player owns.
/// </summary>
public static partial class GauntletHelpers
{
    public const string PlaceholderCharacterId = "Player";

    public const string PlaceholderCharacterSkinId = "Pyle";
    private const string CaretakerToken = "gauntlet";
    private const int PremiumRerollsPerRun = 2;
    private const int PaidTier = 1;

    public static bool IsGauntletEvent(LiveEventData? liveEventData) =>
        string.Equals(liveEventData?.Category, "Gauntlet", StringComparison.OrdinalIgnoreCase);

    /// <summary>The run under way is a Gauntlet.</summary>
    public static bool IsGauntletEvent(CoreGameModel? run) =>
        run?.GauntletRunModel is not null && IsGauntletEvent(S.PlayerModel.LiveEventsModel.PlayedEventData);

    public static bool WasBossDefeated(CoreGameModel? run) => run?.GauntletRunModel is { FinalBossDefeated: true };

    /// <summary>The last room, against the clock.</summary>
    public static bool IsInBossRoom(CoreGameModel? run) => run is not null && run.RoomList.Count == run.CurrentRoomNumber + 1;

    /// <summary>Somebody in the room has things to choose from.</summary>
    public static bool IsGauntletCaretakerRoom(CoreGameModel? run) =>
        run?.CurrentRoomLevel?.Contains(CaretakerToken, StringComparison.OrdinalIgnoreCase) == true && IsGauntletEvent(run);

    public static string GetBossesKilledCounterId(string eventId) => "Gauntlet.BossesKilled." + eventId;

    /// <summary>Takes everything from the hero.</summary>
    public static void InitializeRun(CoreGameModel run)
    {
        run.GauntletRunModel = new GauntletRunModel();
        run.BorrowedCharacter = Social.BorrowedCharacter.CreateSynthetic(
            GetPlaceholderCharacter(), PlaceholderCharacterSkinId, null, null, CreateEmptyEquipmentModel(), null);
        run.CharacterId = PlaceholderCharacterId;
        run.CharacterSkin = PlaceholderCharacterSkinId;
        run.WeaponSkin = run.PetCharacterId = run.PetCharacterSkin = null;
        RefillRerolls();
    }

    /// <summary>Remembers the perk the run began with, so that it can go with its hero.</summary>
    public static void InitializeCurrentHeroPerk(CoreGameModel run)
    {
        if (run.GauntletRunModel is { } gauntlet)
            gauntlet.CurrentHeroPerkId = run.StartingPerk;
    }

    /// <summary>Rebuilds the hero out of what was chosen.</summary>
    public static void RefreshSyntheticLoadout(CoreGameModel run, bool keepCurrentHealth)
    {
        WearSyntheticLoadout(run);
        run.UpdateStatsCalculator();
        run.UpdateBaseStats();
        if (run.PetCharacterId is not null)
            run.SetupPetCharacter();
        else
        {
            run.PetPerks = [];
            run.PetCorePerkModel = new PetCorePerkModel();
            run.PetBaseDamage = run.PetBaseAttackSpeed = 0;
        }

        run.IsPerksLoaded = run.IsPetPerksLoaded = false;
        var maximum = run.StatsCalculator?.GetHitPoints() ?? 0;
        run.RoomToRoomState.Health = keepCurrentHealth ? Math.Min(maximum, run.RoomToRoomState.Health) : maximum;
    }

    /// <summary>Dresses the hero in what was chosen, with all that the player's collection adds to it. Changes nothing else.</summary>
    public static void WearSyntheticLoadout(CoreGameModel run)
    {
        var slots = run.GauntletRunModel!.Slots;
        var heroSlot = run.GauntletRunModel.GetSlot(GauntletSlotType.Hero);
        var petSlot = run.GauntletRunModel.GetSlot(GauntletSlotType.Pet);
        var hero = CreateCharacterForState(heroSlot);
        var pet = CreatePetForState(petSlot);
        run.CharacterId = hero?.Id ?? PlaceholderCharacterId;
        run.CharacterSkin = heroSlot is null ? PlaceholderCharacterSkinId : heroSlot.SkinId;
        run.PetCharacterId = pet?.Id;
        run.PetCharacterSkin = petSlot?.SkinId;
        run.WeaponSkin = run.GauntletRunModel.GetSlot(GauntletSlotType.Weapon)?.SkinId;
        run.BorrowedCharacter = Social.BorrowedCharacter.CreateSynthetic(
            hero, run.CharacterSkin, pet, run.PetCharacterSkin, CreateEquipmentModelFromSlots(slots), run.WeaponSkin);
    }

    private static void RefillRerolls()
    {
        if (S.PlayerModel.LiveEventsModel.PlayedLiveEventModel?.LiveEventModelDetails?.HasPaid(PaidTier) != true)
            return;

        var tokens = S.PlayerModel.CurrencyInventory;
        if (tokens.GetAmount(CurrencyType.GauntletReroll) is < PremiumRerollsPerRun and var held)
            tokens.AddItem(nameof(CurrencyType.GauntletReroll), PremiumRerollsPerRun - held, canOverflowSoftLimit: false);
    }
}
