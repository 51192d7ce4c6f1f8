using Drovane.Run.Combat;
using Drovane.Run.Effects;
using Drovane.Run.Weapons;

namespace Drovane.Run.Ai;

/// <summary>Takes a number of hits for its wearer, whatever their strength.</summary>
public sealed class HitCoat : Component, ICharacterShield
{
    private static readonly Color Frost = Color.FromHex(0xa6f1ff);

    private readonly List<Figure> _figures = [];
    private DrovaneCharacter _wearer = null!;
    private ICharacterShield? _below;
    private int _left;

    public string BlockedSfx => "ShieldHit";

    public bool IsWorn => _left > 0;

    public void PutOn(int hits)
    {
        if (!IsWorn)
            (_below, _wearer.CharacterShield) = (_wearer.CharacterShield, this);
        _left = hits;
        Show();
    }

    public int ApplyShield(DrovaneProjectile projectile, int damage, Vector2 direction)
    {
        _left--;
        if (!IsWorn)
        {
            Audio.PlayAt("ShieldBreak", Position);
            TakeOff();
        }
        return 0;
    }

    protected override void OnCreated()
    {
        _wearer = Require<DrovaneCharacter>();
        Object.GetAllBelow(_figures, inactive: true);
    }

    protected override void OnDisabled()
    {
        if (IsWorn)
            TakeOff();
    }

    private void TakeOff()
    {
        _left = 0;
        _wearer.CharacterShield = _below;
        Show();
    }

    private void Show()
    {
        foreach (var figure in _figures)
            (figure.Outline, figure.OutlineWidth) = (IsWorn ? Frost : Color.Clear, 6f);
    }
}

/// <summary>
/// Gives the nearest friend who has none a coat against hits, or itself. Done when there was one. Whoever gives coats to others gets none:
/// first of all.
/// </summary>
public sealed class AIActionGiveCoat : AIAction, IEnding
{
    private DrovaneCharacter? _friend;

    [Authored("How far it reaches.")] public float Radius { get; init; } = 8f;

    [Authored("Puts it on itself instead: it parries.")] public bool IsForItself { get; init; }

    [Authored("Hits that a coat takes.")] public int Hits { get; init; } = 5;

    [Authored("Seen between the two while the state lasts: a child of nobody who turns.")] public Line? Thread { get; init; }

    [Authored("Heard as it is put on.")] public string Sound { get; init; } = "ShieldUp";

    public bool IsDone { get; private set; }

    protected override void Initialization()
    {
        base.Initialization();
        DrawThread();
    }

    protected internal override void OnEnterState()
    {
        base.OnEnterState();
        IsDone = false;
    }

    protected internal override void PerformAction()
    {
        if (!IsDone && FindFriend() is { } friend)
        {
            (friend.Get<HitCoat>() ?? friend.Object.Add<HitCoat>()).PutOn(Hits);
            Audio.PlayAt(Sound, friend.Position);
            _friend = friend;
            IsDone = true;
        }
        DrawThread();
    }

    protected internal override void OnExitState()
    {
        base.OnExitState();
        _friend = null;
        DrawThread();
    }

    private void DrawThread()
    {
        if (Thread is null)
            return;

        Thread.Visible = _friend.Exists() && _friend.Object.ActiveInScene;
        if (Thread.Visible)
            Thread.To = Thread.Object.ToLocal(_friend!.Position);
    }

    private DrovaneCharacter? FindFriend()
    {
        if (IsForItself)
            return Character as DrovaneCharacter;

        DrovaneCharacter? nearest = null;
        var best = Radius * Radius;
        foreach (var enemy in DrovaneLevelManager.Instance?.Enemies ?? [])
        {
            var distance = Vector2.DistanceSquared(enemy.Position, Position);
            if (distance < best && enemy.Object.ActiveInScene && enemy.Get<HitCoat>() is not { IsWorn: true }
                && enemy.Get<AIActionGiveCoat>() is not { IsForItself: false })
                (nearest, best) = (enemy, distance);
        }
        return nearest;
    }
}
