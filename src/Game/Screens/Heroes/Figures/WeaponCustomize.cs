using Drovane.Model.Progression;
using Drovane.Run.Weapons;

namespace Drovane.Screens.Heroes;

/// <summary>On a picture below a hero's figure in a menu: shows a weapon at the muzzle, as the run does.</summary>
public sealed class WeaponCustomize : Component
{
    // In a run weapons are drawn large, to be told apart at a glance.
    private const float MenuScale = 0.7f;

    private Figure? _figure;
    private Vector2 _offset;

    public static string GetLocalPlayerEquippedWeaponId() =>
        S.PlayerModel.EquipmentModel.GetEquippedItem(EquipmentType.Weapon)?.Id ?? S.GameData.GetConfig("Player.StartWeapon", "WeaponRifle");

    /// <summary>The drawing of a weapon in a skin. Null for a weapon that nobody knows.</summary>
    public static Sprite? GetSprite(string? weaponId, string? skin) => WeaponSkin.Find(FindLook(weaponId)?.Sprite, skin);

    public void SetWeapon(string? weaponId, string? skin)
    {
        var look = FindLook(weaponId);
        var drawing = WeaponSkin.Find(look?.Sprite, skin);
        Get<Picture>()!.Sprite = drawing;
        Get<WeaponSkinAnimated>()?.SetSkin(drawing);
        if (look is null)
            return;

        _offset = look.Object.LocalPosition * MenuScale;
        Object.LocalScale = look.Object.LocalScale * MenuScale;
    }

    protected override void OnCreated() => _figure = GetAbove<Figure>();

    protected override void OnLateUpdate(float seconds)
    {
        if (_figure?.Part("armF") is not { } arm)
            return;

        Object.LocalRotation = arm.Rotation + (_figure.Part("torso")?.Rotation ?? 0f);
        var turn = Matrix3x2.CreateRotation(float.DegreesToRadians(Object.LocalRotation));
        Object.LocalPosition = _figure.Object.ToLocal(arm.Muzzle) + Vector2.Transform(_offset, turn);
    }

    private static Picture? FindLook(string? weaponId) =>
        string.IsNullOrEmpty(weaponId) ? null : Assets.Template(weaponId)?.GetBelow<WeaponSkin>(inactive: true)?.Get<Picture>();
}
