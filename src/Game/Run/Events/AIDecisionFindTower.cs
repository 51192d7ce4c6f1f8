using Drovane.Run.Ai;

namespace Drovane.Run.Events;

/// <summary>Takes the player's tower as its target, wherever that stands.</summary>
public sealed class AIDecisionFindTower : AIDecision
{
    private PlayerTower? _tower;

    protected internal override bool Decide()
    {
        Brain.Target = _tower?.Object;
        return _tower is not null;
    }

    protected override void Initialization() => _tower = Scenes.First<PlayerTower>();
}
