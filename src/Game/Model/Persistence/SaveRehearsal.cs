using Drovane.Model.LiveOps;

namespace Drovane.Model.Persistence;

/// <summary>
/// Does to a copy of the player what the rest of the start will do. A save that can't take it throws here, while its
/// previous copy is still untouched.
/// </summary>
internal static class SaveRehearsal
{
    /// <param name="copy">Must be the registered player, and is good for nothing afterwards.</param>
    public static void Play(PlayerModel copy)
    {
        copy.StartSession(Machine.Version);
        copy.StartSessionLate(clockOffset: 0);
        new InitLiveOpsCommand().Execute();
        JsonSerialization.SerializeObject(copy);
    }
}
