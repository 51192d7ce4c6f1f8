using Drovane.Model.Currencies;
using Drovane.Model.Progression;

namespace Drovane.Model.Persistence;

/// <summary>Puts right what no game can be played without, be it damaged in the save or gone from the game data.</summary>
internal static class SaveMending
{
    public static void Mend(PlayerModel player)
    {
        MendHero(player);
        MendEquipment(player.EquipmentModel);
        MendEnergy(player.CurrencyInventory);
    }

    // A hero whom the game data has dropped stays in the list, in case it comes back.
    private static void MendHero(PlayerModel player)
    {
        var heroes = player.CharactersModel;
        if (S.GameData.Characters is not [var first, ..] || heroes.AddCharacter(player.CurrentCharacter) is not null)
            return;

        Log.Warning($"SaveMending: there is no hero '{player.CurrentCharacter}', so '{first.Id}' is chosen");
        player.CurrentCharacter = first.Id;
        heroes.AddCharacter(first.Id);
    }

    private static void MendEquipment(EquipmentModel equipment)
    {
        equipment.Slots = [.. PlayerModel.EquipmentSlots];
        for (var loadout = 0; loadout < EquipmentModel.MaxLoadOuts; loadout++)
            while (equipment.GetEquippedEquipments(loadout) is { } worn && worn.Count < equipment.Slots.Count)
                worn.Add(0);

        foreach (var piece in equipment.EquipmentItems)
        {
            piece.Rarity = Math.Max(piece.Rarity, 0);
            piece.Level = Math.Max(piece.Level, 1);
        }
    }

    private static void MendEnergy(CurrencyInventory currencies)
    {
        var energy = currencies.Energy;
        if (energy.Amount < 0)
            energy.Set(0);
        if (energy.RechargingTimerModel is null)
            energy.AddRechargingModel(looping: true, EnergyConfig.RechargeSeconds);
        energy.RechargeCurrencyModel ??= new RechargeCurrencySimpleModel(CurrencyType.Energy);
        currencies.EnergyMaxIncrease = Math.Clamp(currencies.EnergyMaxIncrease, 0, short.MaxValue);
    }
}
