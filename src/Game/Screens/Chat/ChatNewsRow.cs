using Drovane.Social;

namespace Drovane.Screens.Chat;

/// <summary>What a member or the guild has achieved, with its picture.</summary>
public sealed class ChatNewsRow : ChatRow
{
    public ChatNewsRow(ChatMessageModelBase message) : base(message.Id, message.PlayerId, message.PlayerName, message.Text) =>
        (Icon, Caption, Stars) = message switch
        {
            ChatMessageCharacterReceivedModel hero =>
                (CharactersConverters.GetCharacterIcon(hero.CharacterId), CharactersConverters.GetCharacterName(hero.CharacterId),
                    hero.Stars),
            ChatMessagePetReceivedModel pet => (PetConverters.GetPetIcon(pet.PetId), PetConverters.GetPetName(pet.PetId), pet.Stars),
            ChatMessageEquipmentReceivedModel gear => (EquipmentConverters.GetEquipmentIcon(gear.EquipmentId),
                $"{EquipmentConverters.GetEquipmentName(gear.EquipmentId)} · {RarityConverters.GetColoredRarityText(gear.Rarity)}", 0),
            ChatMessageSkinReceivedModel skin => (EquipmentConverters.GetSkinIcon(skin.SkinId),
                $"{EquipmentConverters.GetSkinName(skin.SkinId)} · {RarityConverters.GetColoredRarityText(skin.Rarity)}", 0),
            ChatMessageWorldCompletedModel world => (WorldsConverter.GetIcon(world.WorldId), WorldsConverter.GetWorldName(world.WorldId),
                0),
            _ => (Assets.Get<Sprite>("Glyphs/Trophy"), Texts.Get("Popup.TopGuilds.Ranking.Title"), 0),
        };

    public Sprite? Icon { get; }
    public string Caption { get; }
    public int Stars { get; }

    public override string OverrideTemplate => "News";
}
