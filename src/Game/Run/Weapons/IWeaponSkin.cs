namespace Drovane.Run.Weapons;

/// <summary>Dresses a weapon.</summary>
public interface IWeaponSkin
{
    /// <summary>Null for how it was made.</summary>
    void SetSkin(string? skinId);
}
