namespace Drovane.Screens.Pets;

/// <summary>On a figure in a menu: makes it a pet.</summary>
public sealed class PetUILoader : Component
{
    [Authored("The pet's id. Empty: nobody.")]
    public string? Pet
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

    public static Sprite? GetArt(string? petId) =>
        !string.IsNullOrEmpty(petId) && S.GameData.GetPetCharacter(petId) is { } row ? Assets.Get<Sprite>(row.AssetAddress) : null;

    public void LoadPet(string? petId) => Pet = petId;

    public void LoadEquippedPet() => Pet = S.PlayerModel.EquipmentModel.GetEquippedPet();

    protected override void OnEnabled() => Show();

    private void Show()
    {
        if (Object is { IsTemplate: false } && Get<Figure>() is { } figure)
            figure.Art = GetArt(Pet);
    }
}
