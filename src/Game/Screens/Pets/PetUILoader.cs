using Drovane.Data;
using Drovane.Model;
using Drovane.Model.Progression;
using Drovane.Model.Run;
using Drovane.Run.Weapons;
using Drovane.Screens.Buying;
using Drovane.Screens.Heroes;
using Drovane.Screens.Rewards;
using Drovane.Screens.Run;
using Drovane.Screens.TopBar;
using Drovane.Social;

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
