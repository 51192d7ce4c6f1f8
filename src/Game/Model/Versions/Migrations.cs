namespace Drovane.Model.Versions;

/// <summary>
/// Brings a player saved by an older version of the game up to date, step by step. A step that fails is logged and
/// counts as done, so that one bad spot in a save never keeps the player out.
/// </summary>
public static partial class Migrations
{
    private static readonly (string Target, Action Step)[] Steps =
    [
        ("0.9.3", MigrateFrom0_9_2_to_0_9_3),
        ("0.9.6", MigrateFrom0_9_5_to_0_9_6),
        ("1.0.0", MigrateFrom0_9_7_to_1_0_0),
        ("1.1.0", MigrateFrom1_0_0_to_1_1_0),
        ("1.3.0", MigrateFrom1_2_0_to_1_3_0),
        ("1.4.0", MigrateFrom1_3_0_to_1_4_0),
        ("1.5.0", MigrateFrom1_4_0_to_1_5_0),
        ("1.6.0", MigrateFrom1_5_0_to_1_6_0),
        ("1.7.0", MigrateFrom1_6_0_to_1_7_0),
        ("1.9.0", MigrateFrom1_8_0_to_1_9_0),
        ("1.10.0", MigrateFrom1_9_0_to_1_10_0),
        ("1.11.0", MigrateFrom1_10_0_to_1_11_0),
        ("1.12.0", MigrateFrom1_11_0_to_1_12_0),
        ("1.14.0", MigrateFrom1_13_0_to_1_14_0),
        ("1.16.0", MigrateFrom1_15_0_to_1_16_0),
        ("2.0.0", MigrateFrom1_16_0_to_2_0_0),
        ("2.1.0", MigrateFrom2_0_0_to_2_1_0),
        ("2.2.0", MigrateFrom2_1_0_to_2_2_0),
        ("2.3.0", MigrateFrom2_2_0_to_2_3_0),
        ("2.4.0", MigrateFrom2_3_0_to_2_4_0),
        ("2.5.0", MigrateFrom2_4_0_to_2_5_0),
        ("2.6.0", MigrateFrom2_5_0_to_2_6_0),
        ("2.7.0", MigrateFrom2_6_0_to_2_7_0),
        ("2.8.0", MigrateFrom2_7_0_to_2_8_0),
        ("2.9.0", MigrateFrom2_8_0_to_2_9_0),
        ("3.1.0", MigrateFrom3_0_0_to_3_1_0),
        ("3.2.0", MigrateFrom3_1_0_to_3_2_0),
        ("3.2.1", MigrateFrom3_2_0_to_3_2_1),
        ("3.3.0", MigrateFrom3_2_1_to_3_3_0),
        ("3.4.0", MigrateFrom3_3_0_to_3_4_0),
        ("3.5.0", MigrateFrom3_4_0_to_3_5_0),
        ("3.6.0", MigrateFrom3_5_0_to_3_6_0),
        ("3.7.0", MigrateFrom3_6_0_to_3_7_0),
        ("3.8.0", MigrateFrom3_7_0_to_3_8_0),
        ("3.9.0", MigrateFrom3_8_0_to_3_9_0),
        ("4.0.3", MigrateFrom4_0_1_to_4_0_3),
        ("4.2.0", MigrateFrom4_1_1_to_4_2_0),
        ("4.3.0", MigrateFrom4_2_2_to_4_3_0),
        ("4.4.0", MigrateFrom4_3_0_to_4_4_0),
        ("4.6.3", MigrateFrom4_6_1_to_4_6_3),
        ("4.7.0", MigrateFrom4_6_3_to_4_7_0),
        ("4.8.0", MigrateFrom4_7_0_to_4_8_0),
        ("4.9.0", MigrateFrom4_8_0_to_4_9_0),
        ("5.1.0", MigrateFrom5_0_0_to_5_1_0),
    ];

    private static PlayerModel Player => S.PlayerModel;

    /// <summary>Runs what the player's model lacks. A model from a newer version only takes on this version's number.</summary>
    public static void Migrate(string clientVersion)
    {
        if (Player.ModelVersion is null)
            Player.ModelVersion = clientVersion;
        if (Player.ModelVersion == clientVersion)
            return;

        Player.LastModelVersion = Player.ModelVersion;
        Player.NewItemsModel.Add("CheckNewWorld", "1");
        if (Player.ModelVersion == "")
            DoMigration("0.9.2", clientVersion, ApplyDrawnUpgrade);
        foreach (var (target, step) in Steps)
            DoMigration(target, clientVersion, step);
        Player.ModelVersion = clientVersion;
    }

    /// <summary>Runs the step if the model is older than it, and this version of the game isn't.</summary>
    private static void DoMigration(string toVersion, string clientVersion, Action migration)
    {
        var target = Version.Parse(toVersion);
        if (Read(Player.ModelVersion!) >= target || Read(clientVersion) < target)
            return;

        try
        {
            migration();
        }
        catch (Exception error)
        {
            Log.Error($"Migrations: the step to {toVersion} failed", error);
        }

        Player.ModelVersion = toVersion;
    }

    // The first versions wrote none. What is no version can't be older than a step either.
    private static Version Read(string version) =>
        version == "" ? new Version(0, 0) : Version.TryParse(version, out var parsed) ? parsed : new Version(int.MaxValue, 0);
}
