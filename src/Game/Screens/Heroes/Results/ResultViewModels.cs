using Drovane.Model.Commands;
using Drovane.Model.Progression;
using Drovane.Screens.Pets;

namespace Drovane.Screens.Heroes;

/// <summary>The next level of a hero or a pet. It is paid and given at the reveal.</summary>
public sealed class LevelResultViewModel : ShowcaseViewModel
{
    private readonly IModelCommand _command;
    private readonly PromotionBonusItemViewModel? _promotion;
    private readonly string _texts;

    /// <param name="screen">Shows who is meant.</param>
    /// <param name="texts">How the ids of its texts begin.</param>
    public LevelResultViewModel(CollectionViewModel screen, string texts)
    {
        Subject = screen.Shown;
        Title = Texts.Get(texts + (screen.IsPromotion ? ".Promoted.Title" : ".LevelUp.Title"));
        _command = screen.CreateUpgradeCommand(onlyTestIfSuccess: false);
        _promotion = Subject.GetPromotions().Find(bonus => bonus.LockedLevel == Subject.Level + 1);
        _texts = texts;
    }

    public override string Headline => Subject.LevelString;
    public override string Sound => _promotion is null ? "CharacterLevelUp" : "CharacterPromo";

    protected override void OnReveal()
    {
        IsRefused = S.ModelCommandManager.Execute(_command) != ModelCommandErrorType.Ok;

        // The promotion has a line of its own.
        ReadNewValues(addLastLevelPromotion: false);
        if (_promotion is { IsCompleted: true } bonus)
            Perk = new(Assets.Get<Sprite>("Glyphs/Rosette"), Texts.Get(_texts + ".LevelUp.BonusUnlocked"),
                // The bright colour of its list would vanish on paper.
                bonus.SecondText is null ? bonus.EffectText : $"{bonus.EffectText}<br>{bonus.SecondText}");
    }
}

/// <summary>The next star of a hero or a pet. It is paid and given at the reveal.</summary>
public sealed class StarResultViewModel : ShowcaseViewModel
{
    private readonly IModelCommand _command;

    public StarResultViewModel(CollectionViewModel screen)
    {
        Subject = screen.Shown;
        Title = Texts.Get(Subject.Stars >= StarredItemModel.MaxStarsNormal ? "Heroes.NewSuperStar" : "Heroes.NewStar");
        _command = screen.CreateStarCommand(onlyTestIfSuccess: false);
    }

    public override string Headline => Texts.Get("Heroes.Star{Stars}", Subject.Stars);
    public override string Sound => "CharacterStarRank";

    protected override void OnReveal()
    {
        IsRefused = S.ModelCommandManager.Execute(_command) != ModelCommandErrorType.Ok;
        ReadNewValues(addLastLevelPromotion: true);
        if (Subject.GetStarBonus(Subject.Stars).SecondText is { } bonus)
            Perk = new(Assets.Get<Sprite>("Glyphs/Star"), Texts.Get("Popup.Character.LevelUp.BonusUnlocked"), bonus);
    }
}

public sealed class UnlockCharacterViewModel : ShowcaseViewModel
{
    public UnlockCharacterViewModel(string characterId)
    {
        Subject = new CharacterItemViewModel(characterId);
        Title = Texts.Get("Heroes.Unlocked");
        Description = CharactersConverters.GetCharacterDescription(characterId);
        Perk = PerkFacts.Of(Subject);
    }
}

public sealed class UnlockPetViewModel : ShowcaseViewModel
{
    public UnlockPetViewModel(string petId)
    {
        Subject = new PetItemViewModel(petId);
        Title = Texts.Get("Pets.Unlocked");
        Description = PetConverters.GetPetDescription(petId);
        Perk = PerkFacts.Of(Subject);
    }
}

public sealed class UnlockSkinViewModel : ShowcaseViewModel
{
    public UnlockSkinViewModel(string wearerId, string skinId)
    {
        var isCharacterSkin = SkinsModel.GetSkinType(wearerId) == SkinType.Character;
        Title = Texts.Get("Skins.Unlocked");
        Name = isCharacterSkin ? CharactersConverters.GetCharacterName(wearerId) : EquipmentConverters.GetEquipmentName(wearerId);
        Headline = EquipmentConverters.GetSkinName(wearerId, skinId);
        Hero = isCharacterSkin ? HeroLook.OfLocalPlayer(wearerId) with { Skin = skinId } : null;
        Picture = isCharacterSkin ? null : WeaponCustomize.GetSprite(wearerId, skinId);
        Perk = new(Assets.Get<Sprite>("Glyphs/Suit"), Texts.Get("Skins.Wardrobe"),
            Loadout.SkinItemViewModel.DescribeBoosts(skinId, wearerId));
    }

    public override string Headline { get; }
}
