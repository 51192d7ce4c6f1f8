using Drovane.Data;
using Drovane.Kit;
using Drovane.Model;
using Drovane.Model.LiveOps;
using Drovane.Model.Rewards;
using Drovane.Model.Run;
using Drovane.Run.Combat;
using Drovane.Run.Rooms;

namespace Drovane.Run.Events;

/// <summary>Holds pets until enemies have given up a key for each of its locks. Its rewards are the room's, opened or not.</summary>
public sealed class PetCage : Component, IHear<GameEvent>
{
    private const string Unlocked = "IsUnlocked";
    private const int Certain = 10000;
    private const int NoBoost = 100;

    private static readonly ConfigValue<int> KeyHolderHpIncrease = new("PetRescueEvent.Enemy.KeyHolderHpIncrease", 0);

    private readonly List<CagedPet> _cagedPets = [];
    private readonly List<Animator> _locks = [];
    private readonly List<RewardDrop> _rewardInstances = [];
    private readonly List<DrovaneCharacter> _candidates = [];
    private int _currentWave = -1;
    private int _spawnedKeyCount;
    private int _keysInLockCount;

    [Authored("The figure that opens.", Required = true)] public SceneObject CageAnimator { get; init; } = null!;

    [Authored("Locks, and keys needed.")] public int UnlockKeyCount { get; init; } = 2;

    [Authored("Pets inside.")] public int CagedPetsCount { get; init; } = 1;

    [Authored("Who they may be.", Required = true)] public List<DrovaneCharacter> CagedPetPrefabs { get; init; } = [];

    [Authored("Groups of places for them, each an object and those below it.")]
    public List<SceneObject> CagedPetSpawnPositions { get; init; } = [];

    [Authored("Where they sit when the places run out.")] public Box Bounds { get; init; } = Box.Around(Vector2.UnitY, Vector2.One);

    [Authored("They call out while they wait.")] public bool CagedPetIdleSoundEnabled { get; init; }

    [Authored("Their way out: two points or more.", Required = true)] public List<SceneObject> EscapePathPoints { get; init; } = [];

    [Authored("Units a second.")] public float PetMovementSpeed { get; init; } = 5f;

    [Authored("A box for each difficulty of the event.")] public List<string> GachaRewards { get; init; } = [];

    [Authored("A key.", Required = true)] public PetCageKey KeyPrefab { get; init; } = null!;

    [Authored("Keys that each wave brings for certain.")] public int MinKeysPerWave { get; init; } = 1;

    [Authored("The most that a wave brings.")] public int MaxKeysPerWave { get; init; } = 3;

    [Authored("Chance of each further key, in hundredths of a percent.")] public int SpawnAdditionalKeyPercent { get; init; } = 2000;

    [Authored("Where keys fly to.", Required = true)] public SceneObject CageLock { get; init; } = null!;

    [Authored("The middle of the row of locks.", Required = true)] public SceneObject CageLocksContainer { get; init; } = null!;

    [Authored("A lock.", Required = true)] public SceneObject CageLockPrefab { get; init; } = null!;

    [Authored("From one lock to the next.")] public float CageLockSize { get; init; } = 1.1f;

    [Authored("Heard when a key goes in.")] public string KeyHitLockSound { get; init; } = "";

    [Authored("Heard when it opens.")] public string UnlockCageSound { get; init; } = "";

    [Authored("Seen then.")] public Particles? UnlockCageVFX { get; init; }

    public bool IsOpen { get; private set; }

    void IHear<GameEvent>.Hear(in GameEvent e)
    {
        if (e.Name == "LevelComplete" && DrovaneLevelManager.Instance is { } room)
            _cagedPets.ForEach(pet => pet.Leave(room.LevelBounds));
    }

    protected override void OnStart()
    {
        HangLocks();
        SeatPets();
        if (DrovaneLevelManager.Instance?.DrovaneLevel is { } level && level.WaveCount * MinKeysPerWave < UnlockKeyCount)
            S.Log.Warning("Wave count is lower then minimal guaranteed key drop count. "
                + "The pet cage is not guaranteed to be opened within the level.");
        DrawRewards();
    }

    protected override void OnUpdate(float seconds)
    {
        if (_spawnedKeyCount < UnlockKeyCount && DrovaneLevelManager.Instance is { DrovaneLevel: { } level } room
            && level.CurrentWave != _currentWave && HandOutKeys(room.WaveEnemies) > 0)
            _currentWave = level.CurrentWave;
    }

    private void HangLocks()
    {
        for (var i = 0; i < UnlockKeyCount; i++)
        {
            var at = CageLocksContainer.Position + Vector2.UnitX * (CageLockSize * (i + 0.5f - UnlockKeyCount / 2f));
            if (CageLockPrefab.Copy(CageLocksContainer, at).GetBelow<Animator>() is { } animator)
                _locks.Add(animator);
        }
    }

    private void SeatPets()
    {
        var (seats, templates) = (DrawSeats(), CagedPetPrefabs.ToList());
        Rng.Shuffle(templates);
        for (var i = 0; i < CagedPetsCount; i++)
        {
            var template = CagedPetsCount < templates.Count ? templates[i] : Rng.Pick(templates);
            var at = i < seats.Count
                ? seats[i]
                : Position + new Vector2(Rng.Range(Bounds.Left, Bounds.Right), Rng.Range(Bounds.Bottom, Bounds.Top));
            var pet = template.Copy<DrovaneCharacter>(DrovaneLevelManager.GetOrCreateFriendliesRootGo(), at);
            pet.Object.Name = template.Object.Name;
            _cagedPets.Add(new(pet, DrovaneLevelManager.GetPlaceInPetRing(i, CagedPetsCount),
                EscapePathPoints.ConvertAll(point => point.Position), PetMovementSpeed, CagedPetIdleSoundEnabled));
        }
    }

    private List<Vector2> DrawSeats()
    {
        if (CagedPetSpawnPositions.Count == 0)
            return [];

        var group = Rng.Pick(CagedPetSpawnPositions);
        List<Vector2> seats = [group.Position, .. group.Children.Select(seat => seat.Position)];
        Rng.Shuffle(seats);
        return seats;
    }

    private void DrawRewards()
    {
        if (Maybe.PlayerModel is not { CoreGameModel: { } run, LiveEventsModel.PlayedLiveEventModel: { } played } player
            || GachaRewards.Count == 0)
            return;

        foreach (var reward in (run.CageRewards ??= Draw(player, run, played)).Rewards)
        {
            run.CurrentRoomRewards?.AddReward(reward.Copy(), combineSameRewards: true);
            if (RunPools.Take<RewardDrop>("CoreGameReward") is not { } drop)
                continue;

            drop.Init(reward.Id, reward.Rarity, reward.Amount, isFromCharacterGacha: false);
            _rewardInstances.Add(drop);
        }
    }

    private RewardListModel Draw(PlayerModel player, CoreGameModel run, LiveEventModel played)
    {
        var box = played.TryReplaceGachaBoxWithPityGacha(GachaRewards[Math.Min(played.Difficulty, GachaRewards.Count - 1)]);
        if (box == "")
            return new();

        if (played.LiveEventData is { Category: LiveEventModel.CategoryPetRescue }
            && StartRoomCommand.GetDropBoost(2) is not NoBoost and var boost)
            run.AddGachaRules($"PetCage:{boost - NoBoost}");
        return player.GachaModel.GetGachaRewards(box, gachaRules: run.GachaRules) ?? new();
    }

    private int HandOutKeys(List<DrovaneCharacter> wave)
    {
        _candidates.Clear();
        foreach (var enemy in wave)
            if (enemy is { IsInitialized: true, Health.CurrentHealth: > 0, CharacterModel.ActiveInScene: true }
                && !enemy.Object.Name.Contains("GoldenPiggy", StringComparison.Ordinal))
                _candidates.Add(enemy);
        Rng.Shuffle(_candidates);

        var placed = 0;
        foreach (var carrier in _candidates)
        {
            var getsOne = placed < MinKeysPerWave || (placed < MaxKeysPerWave && Rng.Range(0, Certain) < SpawnAdditionalKeyPercent);
            if (!getsOne || _spawnedKeyCount == UnlockKeyCount)
                continue;

            GiveKey(carrier);
            placed++;
        }
        return placed;
    }

    private void GiveKey(DrovaneCharacter carrier)
    {
        _spawnedKeyCount++;
        KeyPrefab.Copy<PetCageKey>().AttachToEnemy(carrier, CageLock.Position, OnKeyInCageLock);
        var health = carrier.Health!;
        health.MaximumHealth += health.MaximumHealth.ApplyPercentage(KeyHolderHpIncrease.Value);
        health.CurrentHealth = health.InitialHealth = health.MaximumHealth;
        health.UpdateHealthBar(false);
    }

    private void OnKeyInCageLock()
    {
        _locks.ElementAtOrDefault(Math.Min(_keysInLockCount, _locks.Count - 1))?.SetBool(Unlocked, true);
        Audio.Play(KeyHitLockSound);
        if (++_keysInLockCount == UnlockKeyCount)
            Run(Open());
    }

    private IEnumerator<Wait> Open()
    {
        yield return Wait.Seconds(0.5f);

        IsOpen = true;
        CageAnimator.GetBelow<Animator>()?.SetBool(Unlocked, true);
        UnlockCageVFX?.Object.Active = true;
        UnlockCageVFX?.Play();
        Audio.Play(UnlockCageSound);
        yield return Wait.Seconds(1f);

        _cagedPets.ForEach(pet => pet.Release());
        _rewardInstances.ForEach(Drop);
    }

    private void Drop(RewardDrop drop)
    {
        drop.Position = Position + Rng.InCircle() * 0.1f;
        drop.Object.Active = true;
        // The last key may come with the last enemy, and then the room has collected already.
        if (DrovaneLevelManager.Instance is { IsLevelCompleted: false } room)
            room.AdditionalRewardDrops.Add(drop);
        else if (DrovaneLevelManager.Player is { } hero)
            FlyToPlayer.AddToSceneObject(drop.Object, hero, delay: 0f);
    }
}
