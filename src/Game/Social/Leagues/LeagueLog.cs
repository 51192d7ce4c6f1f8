namespace Drovane.Social;

/// <summary>Traces a league's steps for support, in short codes. The README of this folder's parent says how to read them.</summary>
internal static class LeagueLog
{
    private const string Id = "ExtraLogLeague";

    public static void Add(string code) => S.ExtraLogger?.Log(Id, code);

    public static void Send(string? code = null)
    {
        if (code is not null)
            Add(code);
        S.ExtraLogger?.Send(Id);
    }
}
