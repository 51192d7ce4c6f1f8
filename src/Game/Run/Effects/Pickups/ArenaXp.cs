using Drovane.Data;
using Drovane.Kit;

namespace Drovane.Run.Effects;

/// <summary>Scatters orbs of experience over an arena, batch after batch, until the match is over.</summary>
public sealed class ArenaXp : Component, IHear<GameEvent>
{
    private const float LeastDistance = 2f;

    private static readonly ConfigValue<int> StartCooldown = new("ArenaPvP.Xp.StartCooldown", 0);

    private readonly List<ArenaXpItem> _orbs = [];
    private float _startIn;
    private float _cooldown;
    private float _nextIn;
    private int _batch;
    private int _roomLimit;
    private int _xp;
    private int _toPlace;

    [Authored("An orb.")] public string Item { get; init; } = "";

    [Authored("Where one appears.")] public string SpawnEffect { get; init; } = "";

    [Authored("Where one is taken.")] public string PickupEffect { get; init; } = "";

    public void Init(float cooldown, int batch, int roomLimit, int xp)
    {
        _cooldown = cooldown;
        _batch = batch;
        _roomLimit = roomLimit;
        _xp = xp;
        _startIn = StartCooldown.Value / 1000f;
        RunPools.Prepare(Item, roomLimit);
        Object.Active = true;
    }

    void IHear<GameEvent>.Hear(in GameEvent e)
    {
        if (e.Name == "LevelComplete")
            Enabled = false;
    }

    internal void OnArenaXpItemPickup(ArenaXpItem orb)
    {
        if (!_orbs.Remove(orb))
            return;

        Audio.PlayAt("ArenaPvPXp", orb.Position);
        RunPools.Spawn(PickupEffect, orb.Position);
    }

    protected override void OnDisabled()
    {
        foreach (var orb in _orbs)
            orb.OrNull()?.Object.Active = false;
        _orbs.Clear();
    }

    protected override void OnUpdate(float seconds)
    {
        if (DrovaneLevelManager.Player is { IsPvpMatchOver: true })
            Enabled = false;
        else if ((_startIn -= seconds) > 0f)
            return;
        else if (_toPlace > 0)
            PlaceOrb();
        else if ((_nextIn -= seconds) < 0f && _orbs.Count < _roomLimit)
            (_toPlace, _nextIn) = (Math.Min(_batch, _roomLimit - _orbs.Count), _cooldown);
    }

    // No room here: the next frame tries somewhere else.
    private void PlaceOrb()
    {
        if (DrovaneLevelManager.Instance?.GetPointOverPlatform(1f) is not { } place)
            return;

        foreach (var other in _orbs)
            if (Vector2.Distance(other.Position, place) < LeastDistance)
                return;

        _toPlace--;
        if (RunPools.Take<ArenaXpItem>(Item) is not { } orb)
            return;

        _orbs.Add(orb);
        orb.InitAndSpawn(this, place, _xp);
        RunPools.Spawn(SpawnEffect, place);
    }
}
