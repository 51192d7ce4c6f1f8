namespace Drovane.Run.Weapons;

/// <summary>An explosion that looks like the weapon whose shot exploded.</summary>
public interface IExplosiveShotLook
{
    void ShowFor(string weaponName);
}
