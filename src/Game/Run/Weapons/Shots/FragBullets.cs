namespace Drovane.Run.Weapons;

/// <summary>Throws splinters where a shot hits a wall.</summary>
internal sealed class FragBullets(DrovaneProjectile shot)
{
    private const double RestSeconds = 0.1;

    private int _damageModifier;
    private int _scaleModifier;
    private int _burstsLeft;
    private bool _isSuper;
    private double _restsUntil;
    private bool _isListening;

    public void Begin(int damageModifier, int ricochetBounces, bool isSuper, int scaleModifier)
    {
        _damageModifier = damageModifier;
        _isSuper = isSuper;
        _scaleModifier = scaleModifier;
        (_burstsLeft, _restsUntil) = (Math.Max(ricochetBounces, 1), 0d);
        if (_isListening || shot.DamageOnTouch is not { } touch)
            return;

        _isListening = true;
        touch.OnCollideWithWall += OnCollideWithWall;
    }

    public void End() => _burstsLeft = 0;

    private void OnCollideWithWall()
    {
        if (_burstsLeft == 0 || Time.Now < _restsUntil || shot.Meeting.Collider is null)
            return;

        _burstsLeft--;
        _restsUntil = Time.Now + RestSeconds;
        shot.SpawnShrapnels(shot.Meeting.Object, _damageModifier, shot.Meeting.Normal, _isSuper, _scaleModifier);
    }
}
