namespace Drovane.Run.Effects;

/// <summary>Puts a shield up again and again: so long with it, so long without.</summary>
/// <param name="shield">The shield.</param>
/// <param name="seconds">How long it stands each time.</param>
/// <param name="rest">Seconds between two times.</param>
/// <param name="firstIn">Seconds until the first time; below zero when that has begun.</param>
internal sealed class ShieldRhythm(PlayerShield shield, float seconds, float rest, float firstIn)
{
    private double _nextStart = Time.Now + firstIn;

    /// <summary>Seconds until it goes up, below zero while it stands.</summary>
    public float UntilNextStart => (float)(_nextStart - Time.Now);

    public void Update()
    {
        var since = -UntilNextStart;
        if (since >= seconds)
        {
            _nextStart += seconds + rest;
            shield.Deactivate();
        }
        else if (since >= 0f && !shield.IsActive)
            shield.Activate(seconds - since);
    }
}
