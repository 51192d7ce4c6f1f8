using Drovane.Screens.Heroes;

namespace Drovane.Screens.MiniGames;

/// <summary>The player's hero, who hops from square to square.</summary>
public sealed class BoardGamePlayerToken : Widget
{
    private const float HopHeight = 54f;

    private Vector2 _from;
    private Vector2 _to;
    private float _seconds;
    private float _passed;
    private Animator? _animator;

    [Authored("The hero.", Required = true)] public CharacterUiLoader? Hero { get; init; }
    [Authored("Turned to where he hops.", Required = true)] public SceneObject? Body { get; init; }
    [Authored("Stays on the ground.", Required = true)] public Image? Shadow { get; init; }
    [Authored("Around him on a free walk.", Required = true)] public SceneObject? Booster { get; init; }
    [Authored("Puffs where he lands.")] public Particles? Dust { get; init; }

    public void ShowBooster(bool show) => Booster!.Active = show;

    /// <summary>Puts him there at once.</summary>
    public void SetPosition(Vector2 place)
    {
        Hero!.Hero = S.PlayerModel.CurrentCharacter;
        _from = place;
        _to = place;
        _passed = 0f;
        _seconds = 0f;
        Place();
        Animate(isAirborne: false);
    }

    public void HopTo(Vector2 place, float seconds)
    {
        _from = _to;
        _to = place;
        _passed = 0f;
        _seconds = seconds;
        if (MathF.Abs(_to.X - _from.X) > 1f)
            Body!.LocalScale = new(_to.X < _from.X ? -1f : 1f, 1f);
        Animate(isAirborne: true);
    }

    protected override void OnUpdate(float seconds)
    {
        base.OnUpdate(seconds);
        if (_passed >= _seconds)
            return;

        _passed = MathF.Min(_passed + Time.RealDelta, _seconds);
        Place();
        if (_passed < _seconds)
            return;

        Animate(isAirborne: false);
        Dust?.Play();
    }

    private void Place()
    {
        var part = _seconds > 0f ? _passed / _seconds : 1f;
        var height = 4f * part * (1f - part);
        Shift = Vector2.Lerp(_from, _to, part);
        Body!.LocalPosition = new(0f, height * HopHeight);
        Shadow!.Alpha = 1f - 0.5f * height;
    }

    private void Animate(bool isAirborne)
    {
        _animator ??= Hero!.Get<Animator>();
        _animator?.SetBool("Airborne", isAirborne);
        _animator?.SetFloat("VerticalSpeed", isAirborne ? 1f : 0f);
        if (!isAirborne)
            _animator?.Trigger("Land");
    }
}
