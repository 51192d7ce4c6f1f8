using Drovane.Data;
using Drovane.Social;

namespace Drovane.Views;

public static class GuildsConverter
{
    [Converter]
    public static string GetPlayerStateName(GuildPlayerState state) =>
        state == GuildPlayerState.JoinRequest ? "" : Texts.Get($"Popup.Guilds.{state}");

    [Converter] public static string GetLocalizedGuildType(GuildType type) => Texts.Get($"Popup.Guilds.Type.{type}");

    /// <summary>A colour has no sprite.</summary>
    public static Sprite? GetGuildEmblemComponentSprite(GuildEmblemComponentType componentType, object id) =>
        componentType is GuildEmblemComponentType.Shape or GuildEmblemComponentType.Pattern or GuildEmblemComponentType.Icon
            ? AssetRepositoryConverters.Find($"GuildEmblem{componentType}{id}")
            : null;
}
