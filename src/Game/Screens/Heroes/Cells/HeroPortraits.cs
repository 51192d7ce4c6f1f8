using Drovane.Data;

namespace Drovane.Screens.Heroes;

/// <summary>A hero with values that come from elsewhere: a profile, an event, a guild.</summary>
public class CharacterItemWithInfoNoButtonViewModel : PortraitViewModel
{
    public CharacterItemWithInfoNoButtonViewModel(string? heroId, int stars, int level, string? skin)
    {
        Id = heroId ?? "";
        Stars = stars;
        Level = level;
        Skin = skin;
        CharacterData = S.GameData.GetCharacter(Id);
    }

    public CharacterData? CharacterData { get; }
    public string? Skin { get; }

    public Task<Sprite?> CharacterIcon =>
        CharacterData is null ? Task.FromResult<Sprite?>(null) : CharactersConverters.GetCharacterIconOrSkinAsync(Id, Skin);

    public override int Stars { get; }
    public override int Level { get; }
    public override Sprite? Art => new HeroLook(Id, Skin).Art;
    public override string Name => CharacterData is null ? "" : CharactersConverters.GetCharacterName(Id);
    public override string Tier => CharacterData?.Tier ?? "";
    public override ElementalTypes Element => CharacterData?.ElementalType ?? ElementalTypes.None;
}

/// <summary>A hero in an event, with his best score there. Without an id: an empty place.</summary>
public sealed class CharacterItemEventViewModel(string? id = null, string? skin = null)
    : CharacterItemWithInfoNoButtonViewModel(id, 0, 0, skin)
{
    private string? _whyLocked;

    public string? Value { get; private set; }
    public bool ShowValue => Value is not null;
    public bool Used { get; set; }
    public bool Locked { get; set; }

    public override bool ShowLock => Locked;
    public override string? Caption => Value;
    public override string? Tooltip => _whyLocked ?? Name;

    public void SetValue(string value) => Value = value;

    public void SetLockedByElement(ElementalTypes element)
    {
        Locked = true;
        _whyLocked = Texts.Get("Popup.LiveEvent.UnlockHeroes{Element}", ElementConverters.GetColoredElementName(element));
    }
}

/// <summary>A hero with the points he has won against the guild's titan.</summary>
public sealed class CharacterItemTitanContributionViewModel(string id, long value, string? skin)
    : CharacterItemWithInfoNoButtonViewModel(id, 0, 0, skin)
{
    public long Value { get; } = value;

    public override string Caption => Value.FormatN0();
}

/// <summary>A hero to be picked for the guild or the arena: the player's own, or one that a member lends.</summary>
public sealed class CharacterItemGuildSelectCharacterViewModel(
    string id, int stars, int level, string? skin, string? playerId = null, string? playerName = null)
    : CharacterItemWithInfoNoButtonViewModel(id, stars, level, skin)
{
    /// <summary>One of the player's own.</summary>
    public CharacterItemGuildSelectCharacterViewModel(string id) : this(id, S.PlayerModel.CharactersModel.Get(id)?.Stars ?? 0,
        S.PlayerModel.CharactersModel.Get(id)?.Level ?? 1, S.PlayerModel.SkinsModel.GetCharacterSkin(id))
    { }

    public string? PlayerId { get; } = playerId;
    public string? PlayerName { get; } = playerName;
    public bool Used { get; set; }

    public override bool ShowLock => Used;
    public override string Tooltip => PlayerName is null ? Name : $"{Name}<br>{PlayerName.AsLiteral()}";
}
