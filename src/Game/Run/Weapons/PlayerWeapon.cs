using Drovane.Run.Combat;

namespace Drovane.Run.Weapons;

/// <summary>The gun of a hero. Perks raise its counters; each use gives the whole pattern.</summary>
public partial class PlayerWeapon : ShotgunWeapon
{
    private readonly List<DrovaneProjectile> _main = [];
    private int _shotsAtOnce = -1;

    [Authored("Shots side by side.")] public int FrontShots { get; set; } = 1;

    [Authored("How wide the fan is; 0 for none.")] public int DiagonalShots { get; set; }

    [Authored("Above 0: one shot to each side.")] public int SideShots { get; set; }

    /// <summary>One shot backwards.</summary>
    public bool IsBackShot { get; set; }

    /// <summary>One shot anywhere.</summary>
    public bool IsBlindShot { get; set; }

    /// <summary>All shots to the sides and backwards fly in front instead.</summary>
    public bool IsSuperMagnetism { get; set; }

    [Authored("From one of two shots side by side to the other.")] public float ShotSpacing { get; init; } = 0.5f;

    [Authored("Half the width of three or more.")] public float TripleShotSpacing { get; init; } = 0.5f;

    [Authored("Played when it takes revenge.")] public Particles? RevengeMuzzleFlash { get; init; }

    [Authored("Played when a hit sets off a perk.")] public Particles? SpecialEffect { get; init; }

    public override void Initialization()
    {
        base.Initialization();
        // One use is one pattern, and each of its shots may be several.
        if (_shotsAtOnce < 0)
            (_shotsAtOnce, ProjectilesPerShot) = (ProjectilesPerShot, 1);
    }

    public void StartRevengeMuzzleFlash() => RevengeMuzzleFlash?.Play();

    public void StartSpecialEffect() => SpecialEffect?.Play();

    /// <summary>The pattern of one use.</summary>
    public override SceneObject? SpawnProjectile(Vector2 position, int index, int total, SceneObject? projectile = null)
    {
        (_frontSpeed, _frontDirection) = (0f, AimDirection);
        FireFront(position, projectile);
        FireAround(position, projectile);
        DropBomb(position, projectile);
        StartSidewinders();
        StartBurst();
        return null;
    }

    // The first row carries the whole fan, the others only its middle.
    private void FireFront(Vector2 position, SceneObject? projectile)
    {
        var extra = SideShots + DiagonalShots;
        var rows = IsSuperMagnetism ? FrontShots + 2 * extra + (IsBackShot ? 1 : 0) : FrontShots;
        var level = IsSuperMagnetism ? 0 : DiagonalShots switch { < 2 => DiagonalShots, 4 => 3, _ => 2 };
        var angle = level > 0 ? 10f * level + 35f : 0f;
        var across = UtilsMath.Rotate(AimDirection, 90f);
        var half = GetHalfWidth(rows);
        for (var row = 0; row < rows; row++)
        {
            var at = position + (rows > 1 ? across * (half * (1f - 2f * row / (rows - 1))) : default);
            for (var i = -level; i <= level; i++)
                if (i == 0)
                    FireMain(IsSuperMagnetism && rows > 1 ? at + new Vector2(Rng.Range(-0.25f, 0.25f), 0f) : at, 0f, isFront: true,
                        projectile);
                else if (row == 0)
                    FireMain(at, angle * i / level, isFront: false, projectile);
        }
    }

    private float GetHalfWidth(int rows)
    {
        var width = rows >= 3 ? TripleShotSpacing * 3f / rows : ShotSpacing * 0.5f;
        if (IsSuperMagnetism)
            width *= rows * 0.5f;
        if (Owner is DrovaneCharacter { Perks.IsDwarfPerk: true }
            && Maybe.GameData?.GetPerk("Dwarf") is { EffectsStats: [var wider, ..] })
            width *= 1f + wider / 10000f;
        return width;
    }

    private void FireAround(Vector2 position, SceneObject? projectile)
    {
        if (IsBlindShot)
            FireMain(position, Rng.Range(-180f, 180f), isFront: false, projectile);
        if (IsSuperMagnetism)
            return;

        if (SideShots > 0)
            FirePair(position, 90f, projectile);
        if (IsBackShot)
            FireMain(position, 180f, isFront: false, projectile);
        if (DiagonalShots == 3)
            FirePair(position, 135f, projectile);
        else if (DiagonalShots == 4)
        {
            FirePair(position, 120f, projectile);
            FirePair(position, 150f, projectile);
        }
    }

    private void FirePair(Vector2 position, float degrees, SceneObject? projectile)
    {
        FireMain(position, -degrees, isFront: false, projectile);
        FireMain(position, degrees, isFront: false, projectile);
    }

    /// <summary>One shot of the pattern, or as many as the weapon fires at once.</summary>
    private void FireMain(Vector2 position, float degrees, bool isFront, SceneObject? projectile)
    {
        _main.Clear();
        SceneObject? previous = null;
        for (var i = 0; i < _shotsAtOnce; i++)
        {
            var aside = _shotsAtOnce > 1 ? Spread * (2f * i / (_shotsAtOnce - 1) - 1f) : RandomSpread ? Rng.Range(-Spread, Spread) : 0f;
            if (Fire(position, UtilsMath.Rotate(AimDirection, degrees + aside), projectile) is not { } o
                || o.Get<DrovaneProjectile>() is not { } shot)
                continue;

            (shot.IsFrontShot, shot.IsMainProjectile) = (isFront, true);
            Link(previous, o);
            previous = o;
            _main.Add(shot);
            if (isFront)
                (_frontSpeed, _frontSpeedCurve) = (shot.Speed, shot.SpeedMultiplierCurve);
        }
        if (IsScattershot)
            Scatter(isFront);
    }
}
