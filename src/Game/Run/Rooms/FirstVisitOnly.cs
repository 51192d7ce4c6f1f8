namespace Drovane.Run.Rooms;

/// <summary>A lesson at the way into the first wing: whoever has beaten somebody there has had it.</summary>
public sealed class FirstVisitOnly : Component
{
    protected override void OnStart() => Object.Active = Maybe.PlayerModel?.BlackboardModel.GetCounter("KillEnemyWorld1") is null or 0;
}
