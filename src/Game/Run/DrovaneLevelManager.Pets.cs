using Drovane.Run.Ai;
using Drovane.Run.Combat;

namespace Drovane.Run;

// Who comes along with the hero.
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

    public void SetFriendlyPetCharacter(DrovaneCharacter pet) => FriendlyPetCharacter = pet;

    /// <summary>Another hero has taken over, and the pet goes with that one.</summary>
    public void UpdatePet()
    {
        if (FriendlyPetCharacter.OrNull() is not { } pet || Player is not { } hero)
            return;

        pet.Get<CharacterFollowTarget>()?.SetTarget(hero.Object);
        pet.GetBelow<AIActionPetTargetAndShoot>()?.SetPlayer(hero);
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

    // They fly in a ring over the hero.
    private static void InstantiatePetTeam(IReadOnlyList<DrovaneCharacter> templates)
    {
        var radius = FriendlyPetCharacter?.Get<CharacterFollowTarget>()?.Offset.Length() ?? RingRadius;
        var step = templates.Count < 4 ? MathF.PI / templates.Count : MathF.Tau / templates.Count;
        for (var i = 0; i < templates.Count; i++)
        {
            var pet = templates[i].Copy<DrovaneCharacter>(GetOrCreateFriendliesRootGo());
            pet.Object.Name = CurrentRun?.PetTeamMembers.ElementAtOrDefault(i)?.Id ?? templates[i].Object.Name;
            pet.InitAsFriendlyPet(isTempPet: true);
            pet.Object.LocalScale *= TeamPetScale;
            if (pet.Get<CharacterFollowTarget>() is not { } follow)
                continue;

            var (sin, cos) = MathF.SinCos(step * i);
            follow.SetTarget(Player?.Object);
            follow.SetOffset(new(radius * cos - 0.8f, radius * sin + 1f));
        }
    }

    private void PlacePet()
    {
        if (FriendlyPetCharacter.OrNull() is { } pet)
            CurrentCheckpoint?.SpawnHere(pet);
    }
}
