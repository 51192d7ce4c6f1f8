using Drovane.Data;
using Drovane.Kit;
using Drovane.Model.Rewards;
using Drovane.Run.Combat;

namespace Drovane.Run.Abilities;

/// <summary>Carries rewards, and lets go of them in death.</summary>
public class CharacterDropOnDeath : CharacterAbility
{
    private const string RewardPool = "CoreGameReward";
    private const string CollectablePool = "Collectable";
    private const int CollectablesOfBoss = 10;

    private static readonly ConfigValue<string> NoSlowMotionWorlds = new("DisableSlowMotionBossKillInWorld", "");

    private SceneObject? _drop;
    private SceneObject? _collectable;
    private SceneObject? _timeSlower;
    private string _collectableIcon = "";

    [Authored("Appears where it dies.")] public SceneObject? DropPrefab { get; init; }

    [Authored("The room gives it nothing to carry.")] public bool IsRewardDropsDisabled { get; init; }

    /// <summary>What it carries: switched off until it dies, then lying in the room.</summary>
    public List<RewardDrop> RewardInstances { get; } = [];

    public virtual void AddReward(RewardItemModel reward, bool isFromCharacterGacha = false)
    {
        if (S.PoolManager?.GetPool(RewardPool)?.Take()?.Get<RewardDrop>() is not { } drop)
            return;

        drop.Init(reward.Id, reward.Rarity, reward.Amount, isFromCharacterGacha);
        RewardInstances.Add(drop);
    }

    /// <summary>Something that an event counts.</summary>
    public void SetCollectable(string spriteId)
    {
        _collectableIcon = spriteId;
        _collectable = TakeCollectable();
    }

    protected override void Initialization()
    {
        _drop = DropPrefab?.CopyInactive();
        if (IsSlowMotionWanted())
            _timeSlower = Assets.Template("EnemyObjectTimeSlower")?.CopyInactive();
    }

    protected internal override void OnDeath()
    {
        Show(_drop, Position);
        if (_collectable is not null)
            DropCollectables();
        foreach (var reward in RewardInstances)
            Show(reward.Object, Position + Rng.InCircle() * 0.1f);
        Show(_timeSlower, Position);
        _collectable = null;
    }

    // The fight goes on when a boss leaves others behind.
    private bool IsSlowMotionWanted()
    {
        if (Maybe.PlayerPrefs?.GetBool("SettingsSlowMotion", false) is not true || Character is not DrovaneCharacter { IsBoss: true }
            || Get<CharacterSpawnOnDeath>() is not null)
            return false;

        return Maybe.PlayerModel?.LiveEventsModel.PlayedEventData is not { } played
            || !NoSlowMotionWorlds.Value.Split(';', StringSplitOptions.TrimEntries).Contains($"{played.WorldId}");
    }

    // A boss has half a circle of them.
    private void DropCollectables()
    {
        Show(_collectable, Position);
        for (var i = 0; Character is DrovaneCharacter { IsBoss: true } && i < CollectablesOfBoss; i++)
        {
            var next = i == 0 ? _collectable : TakeCollectable();
            Show(next, Position);
            var (sin, cos) = MathF.SinCos(i * MathF.PI / CollectablesOfBoss);
            next?.Get<ICollectable>()?.AddExternalForce(cos + 0.5f, sin + 0.5f);
        }
    }

    private SceneObject? TakeCollectable()
    {
        var o = S.PoolManager?.GetPool(CollectablePool)?.Take();
        o?.Get<ICollectable>()?.SetIcon(_collectableIcon);
        return o;
    }

    private static void Show(SceneObject? o, Vector2 at)
    {
        if (o is null)
            return;

        o.Position = at;
        o.Active = true;
    }
}
