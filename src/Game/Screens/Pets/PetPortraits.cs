using Drovane.Data;
using Drovane.Screens.Heroes;

namespace Drovane.Screens.Pets;

/// <summary>A pet with values that come from elsewhere, such as a profile.</summary>
public class PetItemWithInfoNoButtonViewModel : PortraitViewModel
{
    public PetItemWithInfoNoButtonViewModel(string petId, int stars, int level)
    {
        Id = petId;
        Stars = stars;
        Level = level;
        PetData = S.GameData.GetPetCharacter(petId);
    }

    public PetCharacterData? PetData { get; }

    public override int Stars { get; }
    public override int Level { get; }
    public override Sprite? Art => PetUILoader.GetArt(Id);
    public override string Name => PetData is null ? "" : PetConverters.GetPetName(Id);
    public override string Tier => PetData?.Tier ?? "";
}

/// <summary>A pet that an event favours.</summary>
public sealed class LiveEventPetItemViewModel(string petId) : PetItemWithInfoNoButtonViewModel(petId, 0, 0)
{
    public bool IsPetBought => S.PlayerModel.PetCharactersModel.HasUnlocked(Id);
    public bool IsLocked => !IsPetBought;

    public override bool ShowLock => IsLocked;
    public override string Tooltip => IsLocked ? Texts.Get("Popup.LiveEvents.BonusPetLocked{Pet}", Name) : Name;
}
