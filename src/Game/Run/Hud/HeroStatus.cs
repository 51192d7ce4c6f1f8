using Drovane.Run.Combat;

namespace Drovane.Run.Hud;

/// <summary>The hero's portrait and health at the edge of the screen.</summary>
public sealed class HeroStatus : Component
{
    private const float LowHealth = 0.3f;
    private const float BeatsPerSecond = 1.6f;

    private SceneObject? _shownHero;
    private (int Health, int Maximum) _shown = (-1, -1);

    [Authored("The hero's health.", Required = true)] public Bar? HealthBar { get; init; }
    [Authored("The same in numbers.", Required = true)] public Label? HealthText { get; init; }
    [Authored("The hero's face: its whole drawing, placed so that the head is seen.", Required = true)]
    public Image? Portrait { get; init; }
    [Authored("Takes the colours of the hero's element.", Required = true)] public Widget? Frame { get; init; }
    [Authored("Glows while little health is left.")] public Widget? Alarm { get; init; }
    [Authored("Shows the other side of an arena match.")] public bool IsEnemyPlayer { get; init; }

    public static bool IsLow(Health health) => health.TotalHealth > 0 && health.TotalHealth < health.MaximumHealth * LowHealth;

    protected override void OnUpdate(float seconds)
    {
        if ((IsEnemyPlayer ? DrovaneLevelManager.EnemyPlayer : DrovaneLevelManager.Player) is not { Health: { } health } hero)
            return;

        if (_shownHero != hero.Object)
            ShowHero(hero);
        var now = (health.TotalHealth, health.MaximumHealth);
        if (now != _shown)
            ShowHealth(now, IsLow(health));
        if (Alarm is { Visible: true })
            Alarm.Alpha = 0.55f + 0.45f * MathF.Sin((float)(Time.Now * BeatsPerSecond % 1d) * MathF.Tau);
    }

    private void ShowHero(DrovaneCharacter hero)
    {
        _shownHero = hero.Object;
        Frame!.Object.Palette = hero.ElementPalette;
        if (hero.GetBelow<Figure>() is { Art: { } art })
            Portrait!.Sprite = art;
    }

    private void ShowHealth((int Health, int Maximum) now, bool isLow)
    {
        _shown = now;
        var share = now.Maximum > 0 ? (float)now.Health / now.Maximum : 0f;
        HealthBar!.Value = MathF.Min(share, 1f);
        // Written, as it changes with every hit and would leave a text each time.
        Span<char> text = stackalloc char[32];
        if (text.TryWrite($"{now.Health} / {now.Maximum}", out var length))
            HealthText!.Write(text[..length]);
        if (Alarm is not null)
            Alarm.Visible = isLow;
    }
}
