using Drovane.Run.Combat;
using Drovane.Social;

namespace Drovane.Run.Hud;

/// <summary>Level and trophies of a titan fight, and the marks on the boss's bar that say where the next trophy lies.</summary>
public sealed class TitanDisplay : Component
{
    private const float TitanPhase13SegmentCooldownSeconds = 1f;

    private TitanTally? _tally;
    private DrovaneCharacter? _titan;
    private DrovaneCharacter? _beaten;
    private int _health;
    private int _maximum;
    private double _overlayEndsAt;

    [Authored("The dividers of the boss's bar.", Required = true)] public SegmentedProgressBar Marks { get; init; } = null!;
    [Authored("Lies over that bar while nothing hurts.", Required = true)] public Bar InvulnerableBar { get; init; } = null!;
    [Authored("The trophies so far.", Required = true)] public Label PointsLabel { get; init; } = null!;
    [Authored("The phase.", Required = true)] public Label LevelLabel { get; init; } = null!;

    /// <summary>Only the last report of a frame counts.</summary>
    public void Report(DrovaneCharacter titan, int health, int maximum)
    {
        if (titan == _beaten)
            return;

        // The next stage may come in the very frame in which this one falls.
        if (titan != _titan && _health < 1)
            Settle();
        _titan = titan;
        (_health, _maximum) = (health, maximum);
    }

    protected override void OnStart()
    {
        if (Maybe.PlayerModel?.CoreGameModel is not { IsTitanMode: true } run)
            return;

        _tally = new TitanTally(run, TitanHelpers.GetTitanNumberTrophiesConfig(), TitanHelpers.GetTitanPhase13SegmentThresholds());
        Marks.Init(_tally.GetMarks());
        UpdateTitanLevelAndTrophies(_tally);
    }

    protected override void OnLateUpdate(float seconds)
    {
        Settle();
        InvulnerableBar.Visible = Time.Now < _overlayEndsAt;
    }

    private void Settle()
    {
        if (_tally is null || _maximum < 1)
            return;

        if (_health < 1)
        {
            (_beaten, _maximum) = (_titan, 0);
            _tally.BeatPhase();
            Marks.Init(_tally.GetMarks());
        }
        else if (!_tally.PaySegments(_health, _maximum))
            return;
        else if (_tally.IsPhase13)
            GiveBreather();

        UpdateTitanLevelAndTrophies(_tally);
        Audio.Play("Gem");
        // The next trophy may come before this one has shrunk.
        Tween.KillAll(PointsLabel.Object);
        PointsLabel.Object.LocalScale = Vector2.One;
        Tween.Scale(PointsLabel.Object, 1.6f, 0.3f).From();
    }

    private void GiveBreather()
    {
        var isColdBlooded = DrovaneLevelManager.Player is { Perks.IsColdbloodedPerk: true };
        foreach (var enemy in DrovaneLevelManager.Instance!.Enemies)
        {
            var isFrozen = isColdBlooded && enemy is { IsColdbloodStarted: true, IsColdbloodFrozen: true };
            if (enemy is { Object.Active: true, Health.Invulnerable: false } && !isFrozen
                && !DrovaneLayerManager.OutOfReachMask.Has(enemy.Object.Layer))
                enemy.Health.EnableTemporaryInvulnerability(TitanPhase13SegmentCooldownSeconds);
        }

        InvulnerableBar.Value = (float)_health / _maximum;
        _overlayEndsAt = Time.Now + TitanPhase13SegmentCooldownSeconds;
    }

    private void UpdateTitanLevelAndTrophies(TitanTally tally)
    {
        PointsLabel.Text = tally.Trophies.FormatN0();
        LevelLabel.Text = Texts.Get("Core.Hud.Level{Level}", tally.Level);
    }
}
