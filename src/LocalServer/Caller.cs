using System.Buffers.Text;
using System.Text;

namespace Drovane.Embedded;

/// <summary>Who asks. A token only names its user and never expires: nothing outside this process can present one.</summary>
internal sealed record Caller(string UserId, string Username)
{
    public static readonly Caller Nobody = new("", "");

    public static Caller OfToken(string? token, Accounts accounts) =>
        token?.Split('.') is ["local", _, var userId] && accounts.Find(userId) is { } user && !(bool)user["banned"]!
            ? new(userId, (string)user["username"]!)
            : throw new Refusal(Code.Unauthenticated, "The token is not valid");

    public string ToToken()
    {
        // The client compares "exp" with the machine's clock, whatever ours says, and reads it as 32 bits.
        var claims = new JsonObject { ["uid"] = UserId, ["usn"] = Username, ["exp"] = int.MaxValue };
        return $"local.{Base64Url.EncodeToString(Encoding.UTF8.GetBytes(claims.ToJsonString()))}.{UserId}";
    }
}
