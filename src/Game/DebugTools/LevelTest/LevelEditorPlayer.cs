using Drovane.Model.Progression;
using Drovane.Run;
using Drovane.Run.Weapons;
using static Drovane.DebugTools.DebugPage;

namespace Drovane.DebugTools;

/// <summary>The hero of a level test, with all that he carries.</summary>
public sealed class LevelEditorPlayer : Component
{
    private bool _isPlayerShooting = true;

    [Authored("The hero; the player's own if left out.")] public string? CharacterId { get; init; }

    [Authored("He plays without his own perk.")] public bool DisableCharacterStartingPerk { get; init; }

    [Authored("What he wears.")] public List<LevelEditorItem> Equipment { get; init; } = [];

    [Authored("The skin of his weapon.")] public string WeaponSkin { get; init; } = "";

    [Authored("So many upgrades are drawn.")] public int UpgradeCount { get; init; }

    [Authored("His perks; what they depend on comes along.")] public List<string> Perks { get; init; } = [];

    [Authored("Offers the start perk, if an upgrade gives one.")] public bool EnableStartingPerk { get; init; }

    [Authored("He begins without shooting.")] public bool DontShoot { get; init; }

    [Authored("The key C switches his shooting.")] public bool SwitchShootingWithKeyC { get; init; } = true;

    [Authored("The pet.")] public string PetId { get; init; } = "";

    [Authored("Its level.")] public int PetLevel { get; init; } = 20;

    [Authored("Its stars.")] public int PetStars { get; init; }

    [Authored("Its skin.")] public string PetSkin { get; init; } = "";

    [Authored("Its perks.")] public List<string> PetPerks { get; init; } = [];

    [Authored("More pets, which fly around him.")] public List<string> PetTeam { get; init; } = [];

    /// <summary>Before the run begins.</summary>
    public void PopulatePlayerModel()
    {
        foreach (var item in Equipment)
            Execute(new GiveEquipmentItemDebugCommand(item.Id, item.Rarity, item.Level, equip: true));
        Wear(Player.EquipmentModel.GetEquippedItem(EquipmentType.Weapon)?.Id, WeaponSkin);

        if (CharacterId is not null)
            Player.CharactersModel.AddCharacter(CharacterId);
        if (DisableCharacterStartingPerk)
            S.GameData.Characters.ForEach(hero => hero.Perk = "");
        AssignUpgrades();
        AddPet();
    }

    /// <summary>Once the run has begun.</summary>
    public void PopulatePerks()
    {
        var run = CurrentRun;
        foreach (var id in Perks)
            S.GameData.GetPerkDependenciesNotYetSatisfied(id,
                run.Perks).Append(id).ToList().ForEach(perk => Execute(new AddPerkDebugCommand(perk)));
        foreach (var id in PetPerks)
            run.PetPerks.AddRange([.. S.GameData.GetPetPerkDependenciesNotYetSatisfied(id, run.PetPerks), id]);
        run.InitPetsForHordeEvent(PetTeam);
        run.CanCollectStartPerk &= EnableStartingPerk;
        _isPlayerShooting = !DontShoot;
    }

    protected override void OnUpdate(float seconds)
    {
        var isSwitched = SwitchShootingWithKeyC && Input.WentDown(Key.C);
        _isPlayerShooting ^= isSwitched;
        // Each room brings a new hero, who shoots.
        if ((isSwitched || !_isPlayerShooting) && DrovaneLevelManager.Player?.FindAbility<CharacterAutoAimShoot>() is { } gun)
        {
            gun.SetAutoShoot(_isPlayerShooting);
            gun.SetAiming(_isPlayerShooting);
        }
    }

    private void AssignUpgrades()
    {
        if (UpgradeCount == 0)
            return;

        // Upgrades wait for player levels.
        DebugMenuProgression.SetPlayerLevel(int.MaxValue);
        DebugMenuProgression.BuyUpgrades(UpgradeCount);
    }

    private static void Wear(string? wearerId, string skin)
    {
        if (wearerId is null || skin == "")
            return;

        Player.SkinsModel.DebugUnlockSkin(wearerId, skin);
        Player.SkinsModel.SetCurrentSkin(wearerId, skin);
    }

    private void AddPet()
    {
        PetTeam.ForEach(id => Player.PetCharactersModel.AddCharacter(id));
        if (PetId == "")
            return;

        Player.PetCharactersModel.AddCharacter(PetId);
        Wear(PetId, PetSkin);
        Execute(new SetPetCharactersLevelDebugCommand(Math.Clamp(PetLevel, 1, 100)));
        Execute(new SetPetCharactersStarsDebugCommand(PetStars));
        Player.EquipmentModel.SetPet(Player.EquipmentModel.CurrentLoadout, PetId);
    }
}

public sealed class LevelEditorItem : Definition
{
    [Authored("The piece of equipment.", Required = true)] public string Id { get; init; } = "";

    [Authored("Its rarity, from 0.")] public int Rarity { get; init; }

    [Authored("Its level.")] public int Level { get; init; } = 1;
}
