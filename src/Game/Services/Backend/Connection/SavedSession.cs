using System.Security.Cryptography;
using System.Text;
using Nakama;

namespace Drovane.Services;

/// <summary>Keeps a session's tokens in the preferences: encrypted, and good for one host only.</summary>
internal static class SavedSession
{
    private const string TokenKey = "nakamaSession";
    private const string RefreshTokenKey = "nakamaSessionRefreshToken";

    /// <summary>Null when there is none for this host, or it can't be read.</summary>
    public static ISession? Load(string host)
    {
        try
        {
            return Read(TokenKey, host) is { } token && Read(RefreshTokenKey, host) is { } refresh ? Session.Restore(token, refresh) : null;
        }
        catch (Exception error) when (error is FormatException or CryptographicException)
        {
            Log.Warning("SavedSession: the tokens are damaged, so the device signs in anew");
            return null;
        }
    }

    public static void Store(ISession session, string host)
    {
        Write(TokenKey, host, session.AuthToken);
        Write(RefreshTokenKey, host, session.RefreshToken);
        S.PlayerPrefs.Save();
    }

    private static void Write(string key, string host, string token) =>
        S.PlayerPrefs.SetString(key, Convert.ToBase64String(S.Encryption.Encrypt(Encoding.UTF8.GetBytes($"{host} {token}"))));

    private static string? Read(string key, string host) =>
        S.PlayerPrefs.GetString(key) is { Length: > 0 } stored
        && Encoding.UTF8.GetString(S.Encryption.Decrypt(Convert.FromBase64String(stored))).Split(' ')
            is [var savedFor, { Length: > 0 } token]
        && savedFor == host
            ? token
            : null;
}
