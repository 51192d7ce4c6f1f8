namespace Drovane.Run.Ai;

// Staff take turns, so that nobody has to watch everybody at once.

/// <summary>Has its turn while its state lasts.</summary>
public sealed class AIActionTakeTurn : AIAction
{
    [Authored("What it is a turn for, such as Charge or Shoot.", Required = true)] public string Turn { get; init; } = "";

    protected internal override void OnEnterState()
    {
        base.OnEnterState();
        Count(1);
    }

    protected internal override void PerformAction() { }

    protected internal override void OnExitState()
    {
        if (InProgress)
            Count(-1);
        base.OnExitState();
    }

    // Whoever falls in its turn gives it up.
    protected override void OnDisabled()
    {
        if (InProgress)
            OnExitState();
    }

    private void Count(int change) => DrovaneLevelManager.Instance?.Blackboard.IncreaseCounter(Turn, change);
}

/// <summary>It may begin: not too many others have their turn.</summary>
public sealed class AIDecisionMayTakeTurn : AIDecision
{
    private const int LaterWorld = 4;

    private int _most;

    [Authored("What it is a turn for.", Required = true)] public string Turn { get; init; } = "";

    [Authored("How many may have it at once.")] public int Most { get; init; } = 1;

    [Authored("The same from the fourth world on.")] public int MostLater { get; init; } = 2;

    protected override void Initialization() => _most = Maybe.PlayerModel?.PlayedWorld >= LaterWorld ? MostLater : Most;

    protected internal override bool Decide() => DrovaneLevelManager.Instance is not { } room || room.Blackboard.GetCounter(Turn) < _most;
}
