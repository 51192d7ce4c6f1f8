using Drovane.Run.Combat;

namespace Drovane.Run.Breakables;

/// <summary>How long a thing can't be hurt after a hit.</summary>
public enum InvincibilityOverride
{
    /// <summary>As long as the hit says.</summary>
    None = 0,
    Frames = 1,
    Time = 2,
}

/// <summary>A crate, a barrel or a wall that crumbles.</summary>
public sealed class LevelObjectHealth : Health
{
    [Authored("Each hit counts 1, however hard it is.")] public bool IsObjectHitDamageOverride { get; init; }

    [Authored("How long nothing hurts it after a hit.")] public InvincibilityOverride DamageInvincibilityOverride { get; init; }

    [Authored("In seconds, for Time.")] public float DamageInvincibilityDuration { get; init; }

    [Authored("In frames, for Frames.")] public int DamageInvincibilityFrames { get; init; } = 1;

    [Authored("How it looks from whole to broken.")] public List<SceneObject> Visualizations { get; init; } = [];

    [Authored("Heard when it breaks.")] public string SoundEffectOnBreak { get; init; } = "";

    public override void Damage(int damage, SceneObject? instigator, float flickerSeconds = 0f, float invincibilitySeconds = 0f,
        DamageInfo info = default, bool ignoreInvulnerability = false)
    {
        if (IsObjectHitDamageOverride)
            damage = Math.Min(damage, 1);
        if (DamageInvincibilityOverride != InvincibilityOverride.None)
            invincibilitySeconds = DamageInvincibilityOverride == InvincibilityOverride.Time ? DamageInvincibilityDuration : 0f;
        base.Damage(damage, instigator, flickerSeconds, invincibilitySeconds, info, ignoreInvulnerability);
    }

    public override void Kill()
    {
        Audio.PlayAt(SoundEffectOnBreak, Position);
        base.Kill();
    }

    public override void Revive()
    {
        base.Revive();
        ShowStage();
    }

    /// <summary>Nothing hurts it for so many frames.</summary>
    public void EnableTemporaryInvulnerabilityFrames(int frameCount)
    {
        DamageDisabled();
        Run(EnableLater(frameCount));
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        ShowStage();
    }

    protected override void OnCurrentHealthChange(int previousHealth)
    {
        if (CurrentHealth == previousHealth)
            return;

        ShowStage();
        if (DamageInvincibilityOverride == InvincibilityOverride.Frames && CurrentHealth > 0)
            EnableTemporaryInvulnerabilityFrames(DamageInvincibilityFrames);
    }

    private IEnumerator<Wait> EnableLater(int frames)
    {
        for (; frames > 0; frames--)
            yield return Wait.EndOfFrame;

        DamageEnabled();
    }

    private void ShowStage()
    {
        var lost = MaximumHealth - CurrentHealth;
        DamageStages.Show(Visualizations, IsObjectHitDamageOverride ? lost : Visualizations.Count * lost / Math.Max(MaximumHealth, 1));
    }
}
