namespace Drovane.Run.Hazards;

/// <summary>Bears some landings of the hero, gives way at the last and grows back.</summary>
public sealed class ThinLedge : Component
{
    private Block _ice = null!;
    private Collider _top = null!;
    private bool _isStoodOn;
    private int _landings;
    private float _goneSeconds;

    [Authored("It breaks at this landing.")] public int Landings { get; init; } = 3;

    [Authored("Seconds from the crack until it gives way.")] public float CrackSeconds { get; init; } = 0.35f;

    [Authored("Seconds until it is back.")] public float GrowSeconds { get; init; } = 6f;

    [Authored("Heard at each landing.")] public string CrackSound { get; init; } = "IceCrack";

    [Authored("Heard as it gives way.")] public string BreakSound { get; init; } = "IceBreak";

    [Authored("Flies about as it cracks and breaks.")] public Particles? Chips { get; init; }

    protected override void OnStart() => (_ice, _top) = (Require<Block>(), Require<Collider>());

    protected override void OnUpdate(float seconds)
    {
        if (_landings >= Landings)
        {
            _goneSeconds += seconds;
            if (_top.Enabled && _goneSeconds >= CrackSeconds)
                Switch(false);
            else if (_goneSeconds >= CrackSeconds + GrowSeconds)
                GrowBack();
            return;
        }

        var isStoodOn = DrovaneLevelManager.Player?.Controller is { State.IsGrounded: true } hero && hero.StandingOn == Object;
        if (isStoodOn && !_isStoodOn)
            Crack();
        _isStoodOn = isStoodOn;
    }

    private void Crack()
    {
        _landings++;
        _goneSeconds = 0f;
        // The thinner it is, the more one sees through it.
        _ice.Color = Color.White with { A = 1f - 0.25f * _landings };
        Chips?.Play();
        Audio.PlayAt(CrackSound, Position);
    }

    private void GrowBack()
    {
        (_landings, _isStoodOn) = (0, false);
        _ice.Color = Color.White;
        Switch(true);
    }

    private void Switch(bool isThere)
    {
        (_ice.Enabled, _top.Enabled) = (isThere, isThere);
        if (isThere)
            return;

        Chips?.Play();
        Audio.PlayAt(BreakSound, Position);
    }
}
