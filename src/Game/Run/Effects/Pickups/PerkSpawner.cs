using Drovane.Model.Run;
using Drovane.Run.Combat;
using Drovane.Run.Hud;
using Drovane.Run.Perks;

namespace Drovane.Run.Effects;

/// <summary>
/// A place where a perk lies for a while. All of a room show different ones, and all go when one is taken or its time is up.
/// </summary>
public class PerkSpawner : Component
{
    private readonly List<PerkSpawner> _group = [];
    private float _left;
    private int _shownSeconds;

    [Authored("Seconds until the first perk.")] public float InitialSpawnDelay { get; init; } = 0.5f;

    [Authored("Seconds between two.")] public float PerkSpawnCooldown { get; init; } = 5f;

    [Authored("Seconds that one lies there.")] public float PerkLifetime { get; init; } = 10f;

    [Authored("All that is seen of it.", Required = true)] public FadingLook Visual { get; init; } = null!;

    [Authored("Shows the perk.")] public Picture? PerkIcon { get; init; }

    [Authored("Counts down.")] public WorldText? TimerText { get; init; }

    /// <summary>Null while none lies there.</summary>
    public string? CurrentPerkId { get; private set; }

    public bool IsPerkActive => CurrentPerkId is not null;

    protected override void OnEnabled() => Rest(InitialSpawnDelay);

    protected override void OnUpdate(float seconds)
    {
        _left -= seconds;
        if (_left > 0f)
            ShowTime();
        else if (IsPerkActive)
            HideAll();
        else
            SpawnPerk();
    }

    protected override void OnTouchBegin(Collider other)
    {
        if (IsPerkActive)
            Colliding(other);
    }

    // A perk may appear where its taker already stands.
    protected override void OnTouchStay(Collider other) => OnTouchBegin(other);

    /// <summary>Somebody touches the perk.</summary>
    protected virtual void Colliding(Collider other)
    {
        if (other.Object.Get<DrovaneCharacter>() is not { IsPlayer: true, Health.CurrentHealth: > 0 } hero
            || CurrentPerkId is not { } perkId)
            return;

        HideAll();
        if (PerksManager.GetFor(hero)?.AddAndEnablePerk(perkId, AddPerkCommand.PerkSources.DamageEvent) == true)
            Scenes.First<CoreLevelProgressionUi>()?.ShowRandomPerkVisuals(perkId, hero);
    }

    /// <summary>Whether a perk that the player could take may lie here.</summary>
    protected virtual bool CanOffer(string perkId) => true;

    /// <summary>Every place of the room is empty, and waits anew.</summary>
    protected void HideAll()
    {
        foreach (var spawner in FindGroup())
            spawner.Rest(spawner.PerkSpawnCooldown);
    }

    private List<PerkSpawner> FindGroup()
    {
        _group.Clear();
        Scenes.FindAll(_group);
        return _group;
    }

    private void Rest(float seconds) => (CurrentPerkId, _left, Visual.IsShown) = (null, seconds, false);

    private void SpawnPerk()
    {
        CurrentPerkId = DrawPerk();
        _left = IsPerkActive ? PerkLifetime : PerkSpawnCooldown;
        _shownSeconds = -1;
        Visual.IsShown = IsPerkActive;
        if (IsPerkActive)
            PerkIcon?.Sprite = PerksConverters.GetPerkIcon(CurrentPerkId);
        ShowTime();
    }

    private string? DrawPerk()
    {
        if (Maybe.PlayerModel is not { CoreGameModel: { } run } player)
            return null;

        var pool = S.GameData.GetUnlockedPerks(player.PlayedWorld, run.Perks, restrictToAngelPerks: false, restrictToLevelUpPerks: true,
            player.PerksInventory, inBuckets: null, gambitBucket: null);
        var group = FindGroup();
        pool.RemoveAll(perk => perk.Weight <= 0 || !CanOffer(perk.Id) || group.Exists(other => other.CurrentPerkId == perk.Id));
        return pool.Count == 0 ? null : run.GetRandomWeightedPerk(pool).Id;
    }

    private void ShowTime()
    {
        if (!IsPerkActive || (int)_left == _shownSeconds)
            return;

        _shownSeconds = (int)_left;
        TimerText?.Text = $"{_shownSeconds / 60:00}:{_shownSeconds % 60:00}";
    }
}
