namespace Drovane.Run.Perks;

// Brings the things of perks into the room, and takes them away again.
public sealed partial class DrovaneCharacterPerks
{
    private readonly List<SceneObject> _helpers = [];

    /// <summary>Of its side, before anything changes it.</summary>
    public int BaseDamage => (Character.IsEnemyPlayer ? Run?.EnemyPlayerBaseDamage : Run?.BaseDamage) ?? 0;

    /// <summary>Brings one into the room, switched off. Null when there is no such template.</summary>
    public T? Bring<T>(string templateId, SceneObject? parent = null) where T : Component
    {
        if (Assets.Template(templateId)?.CopyInactive(parent, Character.Position) is not { } o || o.Get<T>() is not { } helper)
        {
            S.Log.Error($"DrovaneCharacterPerks: there is no {templateId} with a {typeof(T).Name}");
            return null;
        }

        _helpers.Add(o);
        Effects.Sides.Colour(o, Character);
        return helper;
    }

    /// <summary>Brings one that is part of the fighter, switched on.</summary>
    public T? Wear<T>(string templateId) where T : Component
    {
        var helper = Bring<T>(templateId, Character.Object);
        helper?.Object.Active = true;
        return helper;
    }

    /// <summary>Brings one that goes with the fighter but has a size and touches of its own, switched on.</summary>
    public T? Lead<T>(string templateId) where T : Component
    {
        var helper = Bring<T>(templateId);
        helper?.Require<Kit.FollowTarget>().GoWith(Character.Object);
        helper?.Object.Active = true;
        return helper;
    }

    /// <summary>The pet goes on with the hero who takes over, and what it has planted helps that one too.</summary>
    public void InheritBanners(DrovaneCharacterPerks? before)
    {
        if (before is null)
            return;

        (IsRedBannerPerkActive, RedBannerAttackSpeedBoost) = (before.IsRedBannerPerkActive, before.RedBannerAttackSpeedBoost);
        (IsGreenBannerPerkActive, GreenBannerHealingBoost) = (before.IsGreenBannerPerkActive, before.GreenBannerHealingBoost);
        (IsBlueBannerPerkActive, BlueBannerDodgeBoost) = (before.IsBlueBannerPerkActive, before.BlueBannerDodgeBoost);
        (IsWhiteBannerPerkActive, WhiteBannerExtraBulletDamage) = (before.IsWhiteBannerPerkActive, before.WhiteBannerExtraBulletDamage);
    }

    /// <summary>Another hero takes its place: all that its perks brought goes.</summary>
    public void CleanupSpawnedObjects()
    {
        foreach (var o in _helpers)
            o.Destroy();
        _helpers.Clear();
        foreach (var drone in Drones)
            drone.Object.Destroy();
        Drones.Clear();
    }
}
