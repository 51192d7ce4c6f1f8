using Drovane.Run.Ai;
using Drovane.Run.Combat;
using Drovane.Run.Perks;

namespace Drovane.Run;

// The hero's pets.
public partial class DrovaneLevelManager
{
    private const float RingRadius = 0.8f;
    private const float TeamPetScale = 0.65f;

    /// <summary>The hero's pet.</summary>
    public static DrovaneCharacter? FriendlyPetCharacter { get; set; }

    /// <summary>The other hero of an arena match.</summary>
    public static DrovaneCharacter? EnemyPlayer { get; set; }

    public static DrovaneCharacter? EnemyPlayerPet { get; set; }

    /// <summary>What all pets and allies live under.</summary>
    public static SceneObject GetOrCreateFriendliesRootGo() => Scenes.Named("Pets") ?? new SceneObject("Pets");

    /// <summary>Pets that only help for a while fly in a ring over the hero.</summary>
    public static Vector2 GetPlaceInPetRing(int index, int count)
    {
        var radius = FriendlyPetCharacter?.Get<CharacterFollowTarget>()?.Offset.Length() ?? RingRadius;
        var (sin, cos) = MathF.SinCos(index * (count < 4 ? MathF.PI : MathF.Tau) / count);
        return new(radius * cos - 0.8f, radius * sin + 1f);
    }

    public void SetFriendlyPetCharacter(DrovaneCharacter pet) => FriendlyPetCharacter = pet;

    /// <summary>Another hero has taken over, and the pet goes with that one.</summary>
    public void UpdatePet()
    {
        if (FriendlyPetCharacter.OrNull() is not { } pet || Player is not { } hero)
            return;

        pet.Get<CharacterFollowTarget>()?.SetTarget(hero.Object);
        pet.GetBelow<AIActionPetTargetAndShoot>()?.SetPlayer(hero);
        ServiceLocator.Get<PetPerksManager>()?.StrengthenNextHero();
    }

    private void InstantiatePets()
    {
        if (DrovaneGameManager.Instance is not { } game)
            return;

        if (game.StoredPetCharacter is { } template)
        {
            FriendlyPetCharacter = template.Copy<DrovaneCharacter>(GetOrCreateFriendliesRootGo());
            FriendlyPetCharacter.Object.Name = CurrentRun?.PetCharacterId ?? template.Object.Name;
            FriendlyPetCharacter.InitAsFriendlyPet(isTempPet: false);
        }
        InstantiatePetTeam(game.StoredPetTeamCharacters);
    }

    private static void InstantiatePetTeam(IReadOnlyList<DrovaneCharacter> templates)
    {
        for (var i = 0; i < templates.Count; i++)
        {
            var pet = templates[i].Copy<DrovaneCharacter>(GetOrCreateFriendliesRootGo());
            pet.Object.Name = CurrentRun?.PetTeamMembers.ElementAtOrDefault(i)?.Id ?? templates[i].Object.Name;
            pet.InitAsFriendlyPet(isTempPet: true);
            pet.Object.LocalScale *= TeamPetScale;
            if (pet.Get<CharacterFollowTarget>() is not { } follow)
                continue;

            follow.SetTarget(Player?.Object);
            follow.SetOffset(GetPlaceInPetRing(i, templates.Count));
        }
    }

    private void PlacePet()
    {
        if (FriendlyPetCharacter.OrNull() is { } pet)
            CurrentCheckpoint?.SpawnHere(pet);
    }
}
