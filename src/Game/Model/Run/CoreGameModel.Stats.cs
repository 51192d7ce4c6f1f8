using Drovane.Model.Progression;
using Newtonsoft.Json;

namespace Drovane.Model.Run;

// Calculators are built again whenever the run starts or goes on after a restart.
public sealed partial class CoreGameModel
{
    [JsonIgnore] public DrovaneStatsCalculator? StatsCalculator { get; internal set; }

    [JsonIgnore] public DrovanePetStatsCalculator? PetCharacterStatsCalculator { get; internal set; }

    /// <summary>The hero who plays now. Null when the player doesn't own it.</summary>
    [JsonIgnore]
    public CharacterItemModel? CharacterModel =>
        BorrowedCharacter is { } borrowed ? borrowed.GetCharacterItemModel() : S.PlayerModel.CharactersModel.Get(CharacterId);

    /// <summary>A borrowed hero brings its own pet, or none.</summary>
    [JsonIgnore]
    public PetCharacterItemModel? PetCharacterModel => BorrowedCharacter is { } borrowed
        ? borrowed.GetPetCharacterItemModel()
        : S.PlayerModel.PetCharactersModel.Get(S.PlayerModel.PetCharactersModel.SelectedPetCharacterId);

    [JsonIgnore] public bool IsPetSelected => PetCharacterModel is not null;

    public void InitStatsCalculator()
    {
        StatsCalculator = new DrovaneStatsCalculator(rebuild: false);
        UpdateStatsCalculator();
    }

    /// <summary>Takes up whatever has changed for the hero since.</summary>
    public void UpdateStatsCalculator()
    {
        if (StatsCalculator is not { } stats)
            return;

        if (BorrowedCharacter is { } borrowed)
            stats.RebuildForGuildCharacter(borrowed);
        else
            stats.Rebuild();
        stats.ApplyPerkTypeBuffs(Perks);
    }

    /// <summary>For the pet that came along, whichever the player has selected since. Nothing without an id.</summary>
    public void InitPetStatsCalculator(string? petCharacterId)
    {
        if (string.IsNullOrEmpty(petCharacterId))
            return;

        PetCharacterStatsCalculator = new DrovanePetStatsCalculator(rebuild: false);
        PetCharacterStatsCalculator.RebuildForCharacter(petCharacterId, addLastLevelPromotion: true);
    }

    public void InitPetStatsCalculator()
    {
        if (!IsPetSelected)
            return;

        PetCharacterStatsCalculator = new DrovanePetStatsCalculator(rebuild: false);
        UpdatePetStatsCalculator();
    }

    public void UpdatePetStatsCalculator()
    {
        if (BorrowedCharacter is { } borrowed)
            PetCharacterStatsCalculator?.RebuildForGuildPetCharacter(borrowed.GetPetCharacterItemModel());
        else
            PetCharacterStatsCalculator?.Rebuild();
    }

    internal void UpdateBaseStats()
    {
        BaseDamage = StatsCalculator?.GetBaseDamage(includeWeapon: true) ?? 0;
        BaseAttackSpeed = StatsCalculator?.GetStat(StatModifier.ModifierTypes.AttackSpeed) ?? 0;
    }
}
