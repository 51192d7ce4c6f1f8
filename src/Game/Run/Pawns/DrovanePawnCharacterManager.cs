using Drovane.Kit;
using Drovane.Run.Abilities;
using Drovane.Run.Combat;
using Drovane.Services;

namespace Drovane.Run.Pawns;

/// <summary>An enemy that fights through several parts. They share its health and live and die with it.</summary>
public sealed class DrovanePawnCharacterManager : DrovaneCharacter, IBringsOthers
{
    private readonly List<DrovanePawnCharacter> _pawns = [];
    private int _alive;

    [Authored("Its parts.", Required = true)] public List<DrovanePawnCharacterSpawner> DrovanePawnCharacterSpawners { get; init; } = [];

    [Authored("The death of a part hurts it.")] public bool PawnsDeathDamagesOwner { get; init; } = true;

    [Authored("Its death is theirs.")] public bool DestroyPawnsOnDeath { get; init; } = true;

    [Authored("It dies with the last of them.")] public bool OwnerDiesWhenAllPawnsDie { get; init; } = true;

    [Authored("They share its health and damage; otherwise each has its own row.")]
    public bool OwnerDistributeStatsToPawns { get; init; } = true;

    [Authored("Its bar shows the second, inner one.")] public bool EnablePerkEffectHealthBar { get; init; }

    [Authored("A part whose place lies in a wall begins at its owner's.")] public bool ActivatePawnsWithinLevelBounds { get; init; }

    [Authored("No numbers over it.")] public bool DisableDamageMessage { get; init; }

    public IReadOnlyList<DrovanePawnCharacter> PawnCharacters => _pawns;

    /// <summary>Of all parts together.</summary>
    public int TotalMaximumHp { get; private set; }

    public void AddTemplates(List<SceneObject> templates) =>
        templates.AddRange(DrovanePawnCharacterSpawners.Select(spawner => spawner.PawnCharacterPrefab.Object));

    public void EnablePawnsTemporaryInvulnerability(float seconds, bool invulnerableOnInitialize)
    {
        foreach (var pawn in _pawns)
        {
            if (pawn.Health is not { } health)
                continue;

            health.EnableTemporaryInvulnerability(seconds);
            health.InvulnerableOnInitialize = invulnerableOnInitialize;
        }
    }

    protected override bool IsManagerOfPawns => true;

    public override void ShowCoreGameDamageText(CoreGameFloatingTextType type, int damage, Vector2 position, SceneObject? follow)
    {
        if (!DisableDamageMessage)
            base.ShowCoreGameDamageText(type, damage, position, follow);
    }

    public override void OnDeath()
    {
        base.OnDeath();
        // One that only its parts make vulnerable stands on another layer, and counts all the same.
        if (IsEnemy && Object.Layer != DrovaneLayerManager.EnemiesLayer)
            HandleEnemyDeath(DrovaneLevelManager.Player);
        if (!DestroyPawnsOnDeath)
            return;

        _alive = 0;
        foreach (var pawn in _pawns)
            if (pawn.Health is { CurrentHealth: > 0 } health)
                health.Kill();
    }

    public override void OnRevive()
    {
        base.OnRevive();
        foreach (var pawn in _pawns)
            if (pawn.Health is { CurrentHealth: > 0 } health)
                health.Revive();
        _alive = _pawns.Count;
    }

    protected override void OnStart()
    {
        base.OnStart();
        Health?.OverrideForegroundEffectBarVisibility(EnablePerkEffectHealthBar);
        if (DrovanePawnCharacterSpawners.Count == 0)
            return;

        MakePawns();
        SetStrength();
        for (var i = 0; i < _pawns.Count; i++)
            SendIn(_pawns[i], DrovanePawnCharacterSpawners[i].SpawnPosition);
    }

    private void MakePawns()
    {
        foreach (var spawner in DrovanePawnCharacterSpawners)
        {
            var pawn = EnemySpawnHelpers.InstantiateDisabledEnemy(spawner.PawnCharacterPrefab.Object,
                spawner.SpawnPosition).Require<DrovanePawnCharacter>();
            pawn.OnPawnDeath += OnPawnDeath;
            _pawns.Add(pawn);
        }
        _alive = _pawns.Count;
    }

    private void SetStrength()
    {
        var shares = PawnShares.Divide(Health?.MaximumHealth ?? 1,
            [.. DrovanePawnCharacterSpawners.Select(spawner => spawner.HealthMultiplier)]);
        for (var i = 0; i < _pawns.Count; i++)
        {
            if (OwnerDistributeStatsToPawns)
                _pawns[i].SetupPawn(shares[i], ProjectileBaseDamage + ProjectileBaseDamage
                    * DrovanePawnCharacterSpawners[i].DamageMultiplier / 100, this);
            else
                _pawns[i].SetupPawnAsDefaultEnemy(this);
            TotalMaximumHp += _pawns[i].Health?.MaximumHealth ?? 0;
        }
    }

    private void SendIn(DrovanePawnCharacter pawn, SceneObject seat)
    {
        var place = seat.Position;
        if (ActivatePawnsWithinLevelBounds && Physics.Ray(Position, place - Position, Vector2.Distance(place, Position),
            DrovaneLayerManager.ObstaclesLayerMask, out _))
            place = Position;
        EnemySpawnHelpers.ActivateEnemy(pawn.Object, place, addToTotal: true, addToEnemies: true);
        if (Health is { InvulnerableOnInitialize: true })
            EnemySpawnHelpers.SetSpawnedEnemyTemporarilyInvulnerable(pawn.Object);
    }

    private void OnPawnDeath(DrovanePawnCharacter pawn)
    {
        _alive--;
        if (!PawnsDeathDamagesOwner || Health is not { } health || Condition.Current == CharacterCondition.Dead)
            return;

        var part = (health.MaximumHealth + _pawns.Count - 1) / _pawns.Count;
        if (_alive <= 0)
        {
            if (Get<CharacterSpawnOnLastPawnDeath>() is { } spawner)
                spawner.PawnDeathPosition = pawn.Position;
            if (OwnerDiesWhenAllPawnsDie)
                part = health.CurrentHealth;
        }
        health.Damage(part, Object, ignoreInvulnerability: true);
    }
}
