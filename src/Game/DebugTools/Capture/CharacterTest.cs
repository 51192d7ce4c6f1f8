using Drovane.Screens.Heroes;

namespace Drovane.DebugTools;

/// <summary>Shows a hero outside a run, with a weapon that nobody has to own.</summary>
public sealed class CharacterTest : Component
{
    [Authored("The hero.")] public string CharacterId { get; init; } = "Player";

    [Authored("The weapon.", Required = true)] public string WeaponId { get; init; } = "";

    [Authored("Its skin.")] public string WeaponSkinId { get; init; } = "";

    protected override void OnStart()
    {
        if (GetBelow<CharacterUiLoader>(inactive: true) is { } figure)
            figure.LoadCharacter(CharacterId, WeaponId, WeaponSkinId, characterSkin: null);
        else
            S.Log.Error($"CharacterTest: No character under this game object: {Object.Path}");
    }
}
