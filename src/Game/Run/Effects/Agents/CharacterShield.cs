using Drovane.Run.Combat;
using Drovane.Run.Weapons;

namespace Drovane.Run.Effects;

/// <summary>Covers some sides of its fighter against shots that don't pierce.</summary>
public sealed class CharacterShield : Component, ICharacterShield
{
    // Shots within 45 degrees of a side hit that side.
    private const float Straight = 0.707f;

    private DrovaneCharacter _fighter = null!;

    [Authored("Where it looks.")] public bool ProtectFront { get; init; }

    [Authored("Behind it.")] public bool ProtectBack { get; init; }

    [Authored("From above.")] public bool ProtectTop { get; init; }

    [Authored("From below.")] public bool ProtectBottom { get; init; }

    [Authored("Sounds in place of the hit.")] public string BlockedSfx { get; init; } = "ShieldHit";

    [Authored("Played when it blocks.")] public Particles? BlockedParticles { get; init; }

    public int ApplyShield(DrovaneProjectile projectile, int damage, Vector2 direction)
    {
        var way = UtilsMath.Unit(direction);
        var ahead = _fighter.IsFacingRight ? way.X : -way.X;
        var isCovered = (ProtectFront && ahead < -Straight) || (ProtectBack && ahead > Straight)
            || (ProtectTop && way.Y < -Straight) || (ProtectBottom && way.Y > Straight);
        if (!isCovered || projectile.IsPiercing)
            return damage;

        BlockedParticles?.Play();
        return 0;
    }

    protected override void OnCreated() => _fighter = Require<DrovaneCharacter>();
}
