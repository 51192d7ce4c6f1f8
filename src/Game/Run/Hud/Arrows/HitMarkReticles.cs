using Drovane.Run.Combat;

namespace Drovane.Run.Hud;

/// <summary>Marks those whom a perk has chosen as targets.</summary>
[Order(600)]
public sealed class HitMarkReticles : Component
{
    private const int MaxAmountHitReticles = 10;
    private const int MaxAmountPinningShotsHitReticles = 20;
    private const float Gap = 0.5f;

    private ReticleSet _hitMarks = null!;
    private ReticleSet _pinned = null!;

    [Authored("Frames a target. One unit wide, it takes the target's size.", Required = true)] public SceneObject? Reticle { get; init; }

    protected override void OnStart()
    {
        _hitMarks = new(Reticle!, MaxAmountHitReticles);
        _pinned = new(Reticle!, MaxAmountPinningShotsHitReticles);
    }

    protected override void OnLateUpdate(float seconds)
    {
        if (DrovaneLevelManager.Instance is not { } room || DrovaneLevelManager.Player is not { } hero)
            return;

        _pinned.Begin();
        if (hero.Perks.IsPinningShots)
        {
            foreach (var enemy in room.Enemies)
                if (enemy.IsMarkedByPinningShotHitMark)
                    _pinned.Mark(enemy);
            if (hero.Opponent is { IsMarkedByPinningShotHitMark: true } opponent)
                _pinned.Mark(opponent);
        }
        if (hero.IsMarkedByPinningShotHitMark)
            _pinned.Mark(hero);
        _pinned.End();

        _hitMarks.Begin();
        if (hero.Perks.IsHitMarkPerk || hero.IsPlayerWearingHuntersRaiment)
        {
            foreach (var enemy in room.Enemies)
                if (enemy.IsMarkedByHitMark || enemy.IsMarkedByHunterHitMark)
                    _hitMarks.Mark(enemy);
            if (hero.Opponent is { } opponent && (opponent.IsMarkedByHitMark || opponent.IsMarkedByHunterHitMark))
                _hitMarks.Mark(opponent);
        }
        if (hero.IsMarkedByHitMark)
            _hitMarks.Mark(hero);
        _hitMarks.End();
    }

    protected override void OnDestroyed()
    {
        _hitMarks?.Destroy();
        _pinned?.Destroy();
    }

    /// <summary>As many as there are; further targets go without.</summary>
    private sealed class ReticleSet(SceneObject template, int most)
    {
        private readonly List<SceneObject> _reticles = [];
        private int _used;

        public void Begin() => _used = 0;

        public void Mark(DrovaneCharacter target)
        {
            // Whoever has slipped away for a moment must not be betrayed by a frame.
            if (_used == most || target.Health is { CurrentHealth: <= 0 } || !target.Object.ActiveInScene || !target.Controller.Enabled)
                return;

            if (_used == _reticles.Count)
                _reticles.Add(template.CopyInactive());
            var reticle = _reticles[_used++];
            var frame = target.Controller.Bounds;
            reticle.Position = frame.Center;
            reticle.LocalScale = new(MathF.Max(frame.Size.X, frame.Size.Y) + Gap);
            reticle.Active = true;
        }

        public void End()
        {
            for (var i = _used; i < _reticles.Count; i++)
                _reticles[i].Active = false;
        }

        public void Destroy() => _reticles.ForEach(static reticle => reticle.Destroy());
    }
}
