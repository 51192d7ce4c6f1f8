using Drovane.Run.Combat;

namespace Drovane.Run.Weapons;

/// <summary>The trail of a shot: it hurts whoever stays in it.</summary>
public sealed class ProjectileDevastatorBeam : ProjectileLinkBeam
{
    protected override void InternalInitialize(DrovaneCharacter? character, Func<int, int>? damageModifier)
    {
        base.InternalInitialize(character, damageModifier);
        if (character is { Perks.IsDevastator: true })
            Touch.DamageCausedTickInterval = MathF.Max(character.Perks.DevastatorTickInterval, ShortestTick);
    }
}
