using System.Text;

namespace Drovane.Services;

/// <summary>Reads what a token says. It doesn't check who signed it.</summary>
public static class JsonWebTokenDecode
{
    public static string Decode(string token) => token.Split('.') is [_, var payload, _]
        ? Encoding.UTF8.GetString(Base64UrlDecode(payload))
        : throw new ArgumentException("Token must consist from 3 delimited by dot parts");

    public static byte[] Base64UrlDecode(string input) =>
        Convert.FromBase64String(input.Replace('-', '+').Replace('_', '/') + (input.Length % 4) switch
        {
            0 => "",
            2 => "==",
            3 => "=",
            _ => throw new FormatException("Illegal base64url string!"),
        });
}
