namespace Drovane.Run.Weapons;

/// <summary>On the picture of a weapon. A skin is the drawing named like the usual one, with "_" and the skin's id behind it.</summary>
public sealed class WeaponSkin : Component
{
    private Sprite? _usual;

    /// <summary>A skin that has no drawing looks as usual.</summary>
    public static Sprite? Find(Sprite? usual, string? skinId) =>
        usual is null || string.IsNullOrEmpty(skinId) ? usual : Assets.Get<Sprite>($"{usual.Id}_{skinId}") ?? usual;

    /// <summary>Null for how it was made.</summary>
    public void SetSkin(string? skinId)
    {
        if (Get<Picture>() is not { } picture)
            return;

        picture.Sprite = Find(_usual ??= picture.Sprite, skinId);
        Get<WeaponSkinAnimated>()?.SetSkin(picture.Sprite);
    }
}
