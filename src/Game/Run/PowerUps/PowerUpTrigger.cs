using Drovane.Kit;
using Drovane.Run.Combat;
using Drovane.Run.Hazards;

namespace Drovane.Run.PowerUps;

/// <summary>
/// A power-up that lies in a room until its fight is over. A hero who still has one leaves it lying.
/// </summary>
public sealed class PowerUpTrigger : Component, IHear<GameEvent>
{
    private const float SecondsToGo = 0.3f;

    private BasePowerUp _powerUp = null!;
    private Collider _area = null!;

    [Authored("What it gives.", Required = true)] public BasePowerUp PowerUpPrefab { get; init; } = null!;
    [Authored("For so many seconds.")] public float PowerUpDuration { get; init; } = 3f;
    [Authored("How it looks while it lies there.", Required = true)] public SceneObject PowerUpVisualization { get; init; } = null!;
    [Authored("Heard when it is taken.")] public string PickupSoundId { get; init; } = "";
    [Authored("Seen then.")] public SceneObject? PickupVfxPrefab { get; init; }
    [Authored("It comes back.")] public bool IsRespawnablePowerUp { get; init; }
    [Authored("After so many seconds.")] public float RespawnTime { get; init; }
    [Authored("Seen while it comes back.")] public SceneObject? PowerUpRespawnVisualization { get; init; }
    [Authored("For so many seconds more.")] public float PowerUpRespawnAnimationTime { get; init; }
    [Authored("Heard meanwhile.")] public string PowerUpRespawnSoundId { get; init; } = "";
    [Authored("Seconds until it is heard.")] public float PowerUpRespawnSoundIdDelay { get; init; }

    // After a fight its time would run out on nobody.
    void IHear<GameEvent>.Hear(in GameEvent e)
    {
        if (e.Name != "LevelComplete" || DrovaneLevelManager.Instance is not { TotalEnemiesKilled: > 0 })
            return;

        _area.Enabled = false;
        Tween.Scale(Object, 0f, SecondsToGo).Ease(Ease.InBack).Then(() => Object.Active = false);
    }

    protected override void OnCreated()
    {
        _area = Require<Collider>();
        Require<TriggerCollider>().Entered += OnPickup;
        PowerUpRespawnVisualization?.Active = false;
    }

    protected override void OnStart() => _powerUp = PowerUpPrefab.CopyInactive<BasePowerUp>(Object.Parent);

    private void OnPickup(Collider by)
    {
        if (by.Object.Get<DrovaneCharacter>() is not { IsPlayer: true, PowerUps.IsPowerUpActive: false } hero)
            return;

        _powerUp.Activate(hero, PowerUpDuration);
        Audio.Play(PickupSoundId);
        var textId = $"Core.{PowerUpPrefab.Object.Name}";
        ServiceLocator.Get<ICoreGameNotifications>()?.AddInfo(Texts.Get(textId),
            Texts.Get(textId + ".Text{Seconds}", PowerUpDuration), 1, 0f);
        PickupVfxPrefab?.Copy(at: Position);
        if (IsRespawnablePowerUp)
            Run(Respawn());
        else
            Object.Active = false;
    }

    private IEnumerator<Wait> Respawn()
    {
        _area.Enabled = PowerUpVisualization.Active = false;
        yield return Wait.Seconds(RespawnTime);
        if (PowerUpRespawnVisualization is { } look)
        {
            After(PowerUpRespawnSoundIdDelay, () => Audio.PlayAt(PowerUpRespawnSoundId, Position));
            look.Active = true;
            yield return Wait.Seconds(PowerUpRespawnAnimationTime);
            look.Active = false;
        }
        _area.Enabled = PowerUpVisualization.Active = true;
    }
}
