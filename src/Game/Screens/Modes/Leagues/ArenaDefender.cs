using Drovane.Model.Progression;
using Drovane.Screens.Arena;
using Drovane.Social;

namespace Drovane.Screens.Modes;

/// <summary>The hero whom other players meet in the arena.</summary>
internal static class ArenaDefender
{
    /// <summary>Meanwhile the defender's loadout is the current one, so that the screen shows and changes that.</summary>
    public static async Task ChooseAsync()
    {
        var player = S.PlayerModel;
        var defending = player.ArenaPvPModel.GetDefenderLoadout(player.EquipmentModel);
        player.ArenaPvPModel.ReplacedLoadout = player.EquipmentModel.CurrentLoadout;
        S.ModelCommandManager.Execute(new SetArenaPvPDefenderLoadoutCommand(defending), updateUiBinders: false);
        S.ModelCommandManager.Execute(new SelectLoadoutCommand(defending), updateUiBinders: false);
        if (S.ViewManager.Open<ArenaPvPSelectDefenderCharacterView>(new ArenaPvPSelectDefenderCharacterViewModel()) is { } view)
            await view.WaitForPopupToCloseAsync();
        if (S.PlayerModel != player)
            return;

        player.ArenaPvPModel.PutLoadoutBack(player.EquipmentModel);
        S.ModelCommandManager.Execute(new SelectLoadoutCommand(player.EquipmentModel.CurrentLoadout));
        await UploadCurrentDefenderSnapshotAsync();
    }

    public static async Task<bool> UploadCurrentDefenderSnapshotAsync()
    {
        var player = S.PlayerModel;
        if (player.CharactersModel.Get(player.ArenaPvPModel.DefenderCharacter) is not { } hero
            || S.ArenaPvPMatchmakingService is not { } service)
            return false;

        var (equipment, skins) = (player.EquipmentModel, player.SkinsModel);
        var loadout = player.ArenaPvPModel.GetDefenderLoadout(equipment);
        var pet = player.PetCharactersModel.Get(equipment.GetPet(loadout));
        var weaponSkin = skins.GetSkin(equipment.GetEquippedItem(EquipmentType.Weapon, loadout)?.Id);
        return await service.UpdateArenaDefenderAsync(
            hero, skins.GetCharacterSkin(hero.Id), pet, skins.GetCharacterSkin(pet?.Id), equipment, weaponSkin, loadout);
    }
}
