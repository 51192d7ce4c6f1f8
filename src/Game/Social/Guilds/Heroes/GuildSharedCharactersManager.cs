/*
 * Describes the player's loadouts, pets and chosen heroes as one flat dictionary and sends it to
 * the server for the guild. The public update methods differ only in which heroes they name, and
 * all go through SendAsync, which asks GetRpcParameters for the dictionary.
 * GetRpcParametersForAllCharacters only builds it and leaves the sending to its caller.
 */
using Drovane.Model.Features;
using Drovane.Model.Progression;

namespace Drovane.Social;

/// <summary>Shows the guild what the player's heroes, pets and equipment are like, so that others can play with them.</summary>
public static class GuildSharedCharactersManager
{
    private const string SaveCharacter = "guild_save_character";

    /// <summary>
    /// Only this hero is described, but all loadouts and their pets go along.
    /// </summary>
    public static Task UpdateCharacterAsync(string characterId) => SendAsync([characterId]);

    public static Task UpdateEquipmentAsync() => SendAsync(null);

    /// <summary>Pets belong to the sets of equipment, which are always sent.</summary>
    public static Task UpdatePetCharacterAsync() => SendAsync(null);

    public static Dictionary<string, object?> GetRpcParametersForAllCharacters() =>
        GetRpcParameters(S.PlayerModel.CharactersModel.Items.Select(hero => hero.Id));

    /// <param name="charactersId">Null leaves the heroes out.</param>
    public static Dictionary<string, object?> GetRpcParameters(IEnumerable<string>? charactersId)
    {
        var player = S.PlayerModel;
        // The guild id is null for a player without a guild. SendAsync stops before that; a direct
        // caller has to check it himself.
        var parameters = new Dictionary<string, object?>
        {
            ["guildId"] = S.GuildsService?.PlayerGuild?.Id,
            ["playerName"] = player.PlayerName,
        };
        if (FeatureSwitch.IsEnabled("ShowLoadoutNamesToGuild"))
            parameters["loadoutNames"] = player.EquipmentModel.LoadoutNames;
        for (var loadout = 0; loadout < EquipmentModel.MaxLoadOuts; loadout++)
            AddLoadout(parameters, player.EquipmentModel, loadout);
        // Null leaves the key out, while an empty sequence sends an empty list. OfType drops ids
        // for which the player has no hero.
        if (charactersId is not null)
            parameters["characters"] = charactersId.Select(player.CharactersModel.Get).OfType<CharacterItemModel>().Select(Describe)
                .ToList();
        return parameters;
    }

    /// <summary>
    /// Does nothing without a guild or a connection. Errors, also those from building the
    /// parameters, are only logged, so the awaiting caller can't tell that nothing was sent.
    /// </summary>
    private static async Task SendAsync(IEnumerable<string>? charactersId)
    {
        if (S.GuildsService?.PlayerGuild is not { } guild || S.Nakama is not { } nakama)
            return;

        try
        {
            await nakama.CallRpc(SaveCharacter, GetRpcParameters(charactersId), encryptPayload: true);
        }
        catch (Exception error)
        {
            S.Log.Warning($"An exception has occured when submitting character for guild {guild.Id}: {error}");
        }
    }

    /// <summary>
    /// The keys count in different ways. Loadout 1 writes equipmentSkin2, equipmentId1Loadout1 for
    /// its first slot, and pet1; loadout 0 writes equipmentSkin, equipmentId1Loadout0 and pet.
    /// </summary>
    private static void AddLoadout(Dictionary<string, object?> parameters, EquipmentModel equipment, int loadout)
    {
        // The first set has no number where sets are counted from one, the sets of gear are counted from zero.
        var number = loadout == 0 ? "" : $"{loadout + 1}";
        parameters[$"equipmentSkin{number}"] =
            S.PlayerModel.SkinsModel.GetSkin(equipment.GetEquippedItem(EquipmentType.Weapon, loadout)?.Id);

        var equipped = equipment.GetEquippedEquipments(loadout) ?? [];
        for (var slot = 0; slot < equipped.Count; slot++)
        {
            // An empty slot still gets its three keys, with a null id and zeros, so later slots
            // keep their numbers.
            var item = equipment.GetEquipment(equipped[slot]);
            parameters[$"equipmentId{slot + 1}Loadout{loadout}"] = item?.Id;
            parameters[$"equipmentLevel{slot + 1}Loadout{loadout}"] = item?.Level ?? 0;
            parameters[$"equipmentRarity{slot + 1}Loadout{loadout}"] = item?.Rarity ?? 0;
        }

        parameters[loadout == 0 ? "pet" : $"pet{loadout}"] = DescribePet(equipment.GetPet(loadout));
    }

    private static Dictionary<string, object?> DescribePet(string? petId)
    {
        // When no pet is found, the description is still sent, with the id as given, 0 stars and
        // level 1.
        var pet = S.PlayerModel.PetCharactersModel.Get(petId);
        return WithTree(pet?.SkillTreeModel, new() { ["id"] = petId, ["skin"] = null, ["stars"] = pet?.Stars ?? 0,
            ["level"] = pet?.Level ?? 1 });
    }

    private static Dictionary<string, object?> Describe(CharacterItemModel hero) => WithTree(hero.SkillTreeModel, new()
    {
        ["id"] = hero.Id, ["skin"] = S.PlayerModel.SkinsModel.GetSkin(hero.Id), ["stars"] = hero.Stars, ["level"] = hero.Level,
    });

    /// <summary>
    /// Adds to the dictionary it is given and returns that same one. Without learned nodes the
    /// "tree" key is missing, not empty.
    /// </summary>
    private static Dictionary<string, object?> WithTree(SkillTreeBase? tree, Dictionary<string, object?> description)
    {
        if (tree is { Learned.Count: > 0 })
            description["tree"] = tree.Learned;
        return description;
    }
}
