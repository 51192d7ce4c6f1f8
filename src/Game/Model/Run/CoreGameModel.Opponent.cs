using Drovane.Social;
using Newtonsoft.Json;

namespace Drovane.Model.Run;

public sealed partial class CoreGameModel
{
    /// <summary>The opponent. Only arena matches have one.</summary>
    public BorrowedCharacter? EnemyPlayerCharacter { get; set; }

    public bool IsEnemyPlayerSpawned { get; set; }

    public List<string> EnemyPlayerPerks { get; set; } = [];

    public string? EnemyPlayerStartingPerk { get; set; }

    public RoomToRoomState EnemyPlayerRoomToRoomState { get; set; } = new();

    public ArenaLevelModel EnemyPlayerArenaLevelModel { get; set; } = new();

    public StatModifier? EnemyPlayerAbsorbModifier { get; set; }

    public StatModifier? EnemyPlayerSuperAbsorbModifier { get; set; }

    public bool EnemyPlayerIsExtraLifeUsed { get; set; }

    public bool EnemyPlayerIsSuperStressShotUsed { get; set; }

    public bool EnemyPlayerIsSisuUsed { get; set; }

    public bool EnemyPlayerIsFuryUsed { get; set; }

    public bool EnemyPlayerEnlightenedPerkUsed { get; set; }

    public bool EnemyPlayerSuperEnlightenedPerkEnabled { get; set; }

    public int EnemyPlayerProtectiveMechaChargesUsed { get; set; }

    public int EnemyPlayerNumberOfGelatineBlobs { get; set; }

    // Made again whenever the opponent is set up.

    [JsonIgnore] public DrovaneStatsCalculator? EnemyPlayerStatsCalculator { get; internal set; }

    [JsonIgnore] public DrovanePetStatsCalculator? EnemyPlayerPetStatsCalculator { get; internal set; }

    [JsonIgnore] public int EnemyPlayerBaseDamage { get; set; }

    [JsonIgnore] public int EnemyPlayerBaseAttackSpeed { get; set; }

    [JsonIgnore] public int EnemyPlayerPetBaseDamage { get; set; }

    [JsonIgnore] public int EnemyPlayerPetBaseAttackSpeed { get; set; }

    [JsonIgnore] public List<string> EnemyPlayerPetPerks { get; set; } = [];

    [JsonIgnore] public PetCorePerkModel? EnemyPlayerPetCorePerkModel { get; set; }

    /// <summary>Gives the opponent the perks of its hero and equipment. A match that goes on keeps those it had.</summary>
    public void SetupEnemyPlayer(BorrowedCharacter? snapshot)
    {
        if (IsEnemyPlayerSpawned)
            return;

        EnemyPlayerPerks = [];
        EnemyPlayerStartingPerk = null;
        if (string.IsNullOrEmpty(snapshot?.CharacterId))
            return;

        EnemyPlayerStartingPerk = AddHeroPerk(EnemyPlayerPerks, S.GameData.GetCharacter(snapshot.CharacterId));
        AddEquipmentPerks(EnemyPlayerPerks, snapshot.Equipments?.Select(item => item?.Id) ?? []);
    }

    public void UpdateEnemyPlayerStatsCalculator(BorrowedCharacter? snapshot, IStatsProvider? botPerksManager)
    {
        EnemyPlayerStatsCalculator ??= new DrovaneStatsCalculator(rebuild: false);
        EnemyPlayerStatsCalculator.RebuildForEnemyPlayer(snapshot, botPerksManager);
        EnemyPlayerStatsCalculator.ApplyPerkTypeBuffs(EnemyPlayerPerks);
        EnemyPlayerBaseDamage = EnemyPlayerStatsCalculator.GetBaseDamage(includeWeapon: true);
        EnemyPlayerBaseAttackSpeed = EnemyPlayerStatsCalculator.GetStat(StatModifier.ModifierTypes.AttackSpeed);
    }

    public void SetupEnemyPlayerPet(BorrowedCharacter? snapshot)
    {
        EnemyPlayerPetPerks = [];
        EnemyPlayerPetCorePerkModel = new PetCorePerkModel();
        EnemyPlayerPetStatsCalculator = null;
        if (snapshot?.GetPetCharacterItemModel() is not { } pet)
            return;

        CollectPetPerks(pet, EnemyPlayerPetPerks, EnemyPlayerPetCorePerkModel);
        EnemyPlayerPetCorePerkModel.ShuffleKnightBotBanners(CurrentRoomNumber);
        EnemyPlayerPetStatsCalculator = new DrovanePetStatsCalculator(rebuild: false);
        UpdateEnemyPlayerPetStatsCalculator(null);
        EnemyPlayerPetBaseDamage = EnemyPlayerPetStatsCalculator.GetBaseDamage(includeWeapon: true);
        EnemyPlayerPetBaseAttackSpeed = EnemyPlayerPetStatsCalculator.GetStat(StatModifier.ModifierTypes.AttackSpeed);
    }

    public void UpdateEnemyPlayerPetStatsCalculator(IStatsProvider? botPetPerksManager)
    {
        if (EnemyPlayerCharacter is { } snapshot && snapshot.GetPetCharacterItemModel() is { } pet)
            EnemyPlayerPetStatsCalculator?.RebuildForEnemyPlayerPet(snapshot, pet, botPetPerksManager, EnemyPlayerStatsCalculator);
    }
}
