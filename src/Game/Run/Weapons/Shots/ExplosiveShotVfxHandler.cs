namespace Drovane.Run.Weapons;

/// <summary>An explosion that looks like the weapon whose shot exploded.</summary>
public sealed class ExplosiveShotVfxHandler : Component
{
    [Authored("For kettles.")] public SceneObject? BazookaVfx { get; init; }

    [Authored("For seekers.")] public SceneObject? SeekerVfx { get; init; }

    public void ShowFor(string weaponName)
    {
        Show(BazookaVfx, weaponName.Contains("Bazooka", StringComparison.Ordinal));
        Show(SeekerVfx, weaponName.Contains("Seeker", StringComparison.Ordinal));
    }

    protected override void OnDisabled()
    {
        Show(BazookaVfx, false);
        Show(SeekerVfx, false);
    }

    private static void Show(SceneObject? look, bool isShown)
    {
        if (look is not null)
            look.Active = isShown;
    }
}
