namespace Drovane.Run.Weapons;

/// <summary>On the picture of a weapon: what moves on its skin. That is the template named like the drawing.</summary>
public sealed class WeaponSkinAnimated : Component
{
    private SceneObject? _skin;

    /// <summary>Most drawings have nothing that moves.</summary>
    public void SetSkin(Sprite? drawing)
    {
        _skin.OrNull()?.Destroy();
        _skin = drawing is null ? null : Assets.Template(drawing.Id[(drawing.Id.LastIndexOf('/') + 1)..])?.CopyInactive(Object);
        if (_skin is null)
            return;

        // In a room and in a menu weapons lie at different depths.
        var picture = Get<Picture>()!;
        foreach (var piece in _skin.Children.Select(static child => child.Get<Picture>()).OfType<Picture>())
        {
            piece.Sort = picture.Sort;
            piece.Order += picture.Order;
        }

        _skin.Active = true;
    }
}
