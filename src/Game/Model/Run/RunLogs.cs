using Drovane.Model.Features;

namespace Drovane.Model.Run;

/// <summary>Leaves a trail for two faults that nobody could repeat: a wrong world, and castle floors that vanish.</summary>
internal static class RunLogs
{
    public static void World(string text) => Write("ExtraLog.WorldBug", "WorldBug", text);

    public static void CastleFloor(string text) => Write("ExtraLog.CastleFloorBug", "CastleFloorBug", text);

    private static void Write(string feature, string topic, string text)
    {
        if (S.ExtraLogger is not { } logger || !FeatureSwitch.IsEnabled(feature))
            return;

        logger.Log(topic, text);
        logger.Send(topic);
    }
}
