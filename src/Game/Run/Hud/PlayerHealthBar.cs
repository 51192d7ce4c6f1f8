using Drovane.Kit;
using Drovane.Run.Combat;

namespace Drovane.Run.Hud;

/// <summary>The bar over a hero's head, with its health as a number.</summary>
public sealed class PlayerHealthBar : FloatingHealthBar
{
    private Health? _health;
    private WorldText? _text;
    private int _shown = -1;

    [Authored("Shows the number; copied onto the bar.")] public WorldText? HealthText { get; init; }

    [Authored("Of the bar, when its hero is the opponent.")] public Color OpponentColor { get; init; } = new(1f, 0f, 0f);

    /// <summary>Jumps to its values for a number of frames.</summary>
    public void DisableLerpsForFrames(int frames) => Bar?.SuspendSmoothing(frames);

    public void AddOffset(Vector2 offset) => Offset += offset;

    protected override void OnStart()
    {
        // The health carried over from the last room arrives in these frames, and is no hit.
        DisableLerpsForFrames(3);
        _health = Get<Health>();
        if (Get<DrovaneCharacter>() is { IsHostileToPlayer: true })
            Bar?.Foreground?.Color = OpponentColor;
        if (Bar is null || HealthText is null)
            return;

        _text = HealthText.Copy<WorldText>(Bar.Object);
        _text.Object.LocalPosition += new Vector2(Size / 2f, 0f);
        if (_text.Get<PlayerHealthTextColor>() is { } color)
            color.SetTarget(_health);
    }

    protected override void OnUpdate(float seconds)
    {
        if (_health is null || _text is null || _health.TotalHealth == _shown)
            return;

        _shown = _health.TotalHealth;
        _text.Text = $"{_shown}";
    }
}

/// <summary>Colours a number by how much health is left.</summary>
public sealed class PlayerHealthTextColor : Component
{
    private Health? _target;

    [Authored("More than full.")] public Color OverHealthColor { get; init; } = new(0f, 0f, 1f);
    [Authored("Full.")] public Color TextColorWithFullHealth { get; init; } = new(0f, 1f, 0f);
    [Authored("From none to full.")] public Gradient? NormalColorGradient { get; init; }

    public void SetTarget(Health? health) => _target = health;

    protected override void OnUpdate(float seconds)
    {
        if (_target.OrNull() is not { MaximumHealth: > 0 } health)
            return;

        Require<WorldText>().Color =
            health.CurrentOverHealth > 0 ? OverHealthColor
            : health.CurrentHealth >= health.MaximumHealth ? TextColorWithFullHealth
            : NormalColorGradient?.At((float)health.CurrentHealth / health.MaximumHealth) ?? Color.White;
    }
}
