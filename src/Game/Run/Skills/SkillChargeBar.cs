using Drovane.Kit;
using Drovane.Run.Combat;
using Drovane.Run.Hud;

namespace Drovane.Run.Skills;

/// <summary>Over a hero who has a skill: fills while it charges, and empties in another colour while it runs.</summary>
public sealed class SkillChargeBar : Component
{
    private DrovaneCharacter? _hero;

    [Authored("The bar.", Required = true)] public ProgressBar Bar { get; init; } = null!;
    [Authored("Shown while the skill runs.", Required = true)] public DrovaneCharacterSkillIcon Icon { get; init; } = null!;
    [Authored("How far the health bar makes room for it.")] public float HealthBarLift { get; init; } = 0.45f;
    [Authored("While it charges.")] public Color ChargingColor { get; init; } = Color.White;
    [Authored("While it runs.")] public Color RunningColor { get; init; } = Color.White;

    protected override void OnStart()
    {
        _hero = Object.GetAbove<DrovaneCharacter>();
        _hero?.Get<PlayerHealthBar>()?.AddOffset(new(0f, HealthBarLift));
    }

    protected override void OnLateUpdate(float seconds)
    {
        if (_hero is null)
            return;

        var running = _hero.Skills.RunningSkillId;
        Bar.Object.Active = _hero.Condition.Current != CharacterCondition.Dead;
        Bar.Set(_hero.Skills.GetSkillChargePercentage(), 0f, 1f);
        Bar.Foreground?.Color = running is null ? ChargingColor : RunningColor;
        Icon.Object.Active = running is not null;
        if (running is null)
            return;

        Icon.UpdateIcon(running);
        Icon.SetAnchorPositionYOffset(_hero.PowerUps.HeightOnHead);
    }
}
