namespace Drovane.Model.Persistence;

/// <summary>
/// The versions of the server's copy that this device has sent or taken over last. If the server has any other, another device
/// has played on.
/// </summary>
internal static class KnownCopies
{
    private const string Preference = "KnownServerSaves";

    // The last one may not have arrived, and then the server still has the one before.
    private const int Remembered = 2;

    /// <summary>This device has never exchanged a save with the account, or only by a game that didn't take note.</summary>
    public static bool AreNone => Versions.Length == 0;

    private static string Account => S.Nakama?.UserId ?? "";

    private static string[] Versions =>
        Maybe.PlayerPrefs?.GetString(Preference).Split(' ') is [var account, .. var versions] && account == Account ? versions : [];

    public static bool Has(long version) => Versions.Contains($"{version}");

    public static void Add(long version)
    {
        var versions = Versions.Where(known => known != $"{version}").Append($"{version}").TakeLast(Remembered);
        Maybe.PlayerPrefs?.SetString(Preference, string.Join(' ', versions.Prepend(Account)));
    }
}
