namespace Drovane.Screens.Pets;

/// <summary>Decoration: the figures below it become pets, chosen anew from all of them each time they are made.</summary>
public sealed class PetAllCharactersView : Component
{
    protected override void OnStart()
    {
        List<PetUILoader> places = [];
        Object.GetAllBelow(places, inactive: true);
        var pets = S.GameData.PetCharacters.ConvertAll(static row => row.Id);
        Rng.Shuffle(pets);
        foreach (var (place, pet) in places.Zip(pets))
            place.LoadPet(pet);
    }
}
