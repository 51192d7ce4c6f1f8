namespace Drovane.Run.Rooms;

public enum AwakeBehaviour
{
    DeleteChildren = 0,
    RemoveDeathEffectFromHealth = 1,
    DeleteSelf = 2,
    Scale = 3,
}
