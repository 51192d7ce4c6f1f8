using Drovane.Screens.Heroes;

namespace Drovane.DebugTools;

/// <summary>Puts a weapon into the hand of a hero who stands outside a run.</summary>
public sealed class CharacterTest : Component
{
    [Authored("The weapon.", Required = true)] public string WeaponId { get; init; } = "";

    [Authored("Its skin.")] public string WeaponSkinId { get; init; } = "";

    protected override void OnStart()
    {
        if (GetBelow<WeaponCustomize>(inactive: true) is { } hand)
            hand.SetWeapon(WeaponId, WeaponSkinId);
        else
            S.Log.Error($"CharacterTest: No character under this game object: {Object.Path}");
    }
}
