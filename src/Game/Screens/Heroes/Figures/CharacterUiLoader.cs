namespace Drovane.Screens.Heroes;

/// <summary>
/// On a figure in a menu: makes it a hero, with skin, armour and weapon.
/// Drawings are there at once, so the last request always wins.
/// </summary>
public sealed class CharacterUiLoader : Component
{
    [Authored("A hero, dressed as the player has him.")]
    public string? Hero
    {
        get => Dressed?.Id;
        set => Dressed = string.IsNullOrEmpty(value) ? null : HeroLook.OfLocalPlayer(value);
    }

    [Authored("A hero in any skin, with any weapon.")]
    public HeroLook? Dressed
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            Show();
        }
    }

    public void LoadLocalPlayerCharacter(string? characterId) => Hero = characterId ?? Hero;

    public void LoadCharacter(string characterId, string? equippedWeaponId, string? equipmentSkin, string? characterSkin) =>
        Dressed = new(characterId, characterSkin, equippedWeaponId, equipmentSkin);

    public void Cheer() => Get<Animator>()?.Trigger("Jackpot");

    protected override void OnEnabled() => Show();

    private void Show()
    {
        if (Object is not { IsTemplate: false } || Get<Figure>() is not { } figure)
            return;

        figure.Art = Dressed?.Art;
        figure.Worn = Dressed?.Armor;
        GetBelow<WeaponCustomize>(inactive: true)?.SetWeapon(figure.Art is null ? null : Dressed?.WeaponId, Dressed?.WeaponSkin);
    }
}
