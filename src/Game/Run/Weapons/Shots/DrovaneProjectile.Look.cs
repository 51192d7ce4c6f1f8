using Drovane.Run.Effects;

namespace Drovane.Run.Weapons;

// Colour and form of shots that burn.
public partial class DrovaneProjectile
{
    private static readonly Dictionary<DamageOverTimeType, (string Palette, string Sprite)> ElementLooks = new()
    {
        [DamageOverTimeType.Fire] = ("fire", "Weapons/StreakFire"),
        [DamageOverTimeType.Ice] = ("ice", "Weapons/StreakIce"),
        [DamageOverTimeType.Electric] = ("lightning", "Weapons/StreakLightning"),
        [DamageOverTimeType.Poison] = ("poison", "Weapons/StreakPoison"),
        [DamageOverTimeType.Venom] = ("poison", "Weapons/StreakPoison"),
        [DamageOverTimeType.Entropy] = ("void", "Weapons/Streak"),
    };

    private Picture? _picture;
    private Sprite? _authoredSprite;

    /// <summary>For this flight only.</summary>
    public void ShowElement(DamageOverTimeType element)
    {
        if (!ElementLooks.TryGetValue(element, out var look))
            return;

        Object.Palette = look.Palette;
        _picture?.Sprite = Assets.Get<Sprite>(look.Sprite);
    }

    private void ShowAsAuthored()
    {
        _picture ??= Get<Picture>();
        _authoredSprite ??= _picture?.Sprite;
        _picture?.Sprite = _authoredSprite;
    }
}
