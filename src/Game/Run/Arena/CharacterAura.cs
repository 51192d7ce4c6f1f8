using Drovane.Run.Combat;

namespace Drovane.Run.Arena;

/// <summary>The outline of one fighter or helper. It goes out with its life.</summary>
public sealed class CharacterAura : Component
{
    private const float FadeSpeed = 3f;
    private const float HaloAlpha = 0.6f;

    private readonly List<Drawable> _found = [];
    private readonly List<(Drawable Part, Color Outline, float Width)> _parts = [];
    private AuraProfile? _profile;
    private Health? _health;
    private Picture? _halo;
    private float _share;

    public float Fade { get; private set; } = 1f;

    /// <param name="profile">Its side.</param>
    /// <param name="share">Of the width of a hero's line.</param>
    /// <param name="halo">A light behind it.</param>
    public void Init(AuraProfile profile, float share, Picture? halo)
    {
        TakeOff();
        (_profile, _share) = (profile, share);
        _halo = halo;
        _health = Object.GetBelow<Health>(inactive: true);
        Fade = 1f;
        Collect();
    }

    /// <summary>Gives the drawings their own lines back.</summary>
    public void TakeOff()
    {
        foreach (var (part, outline, width) in _parts)
            (part.Outline, part.OutlineWidth) = (outline, width);
        _parts.Clear();
    }

    protected override void OnLateUpdate(float seconds)
    {
        if (_profile is null || _parts.Count == 0)
            return;

        Fade = Math.Clamp(Fade + (_health is { CurrentHealth: <= 0 } ? -FadeSpeed : FadeSpeed) * seconds, 0f, 1f);
        var seen = 0f;
        foreach (var (part, _, _) in _parts)
        {
            (part.Outline, part.OutlineWidth) = (_profile.Color.Faded(Fade), _profile.Width * _share);
            if (part.Object.ActiveInScene)
                seen = MathF.Max(seen, part.Color.A);
        }
        // The light must not give away who is cloaked.
        _halo?.Color = _profile.Color.Faded(HaloAlpha * Fade * seen * _profile.Pulse);
    }

    // Of a fighter only the figures: not its bar, its sight or its shields.
    private void Collect()
    {
        var isFighter = Get<DrovaneCharacter>() is not null;
        _found.Clear();
        Object.GetAllBelow(_found, inactive: true);
        foreach (var part in _found)
            if (part is Figure || (!isFighter && part is Picture { Blend: Blend.Normal }))
                _parts.Add((part, part.Outline, part.OutlineWidth));
    }
}
