using System.Security.Cryptography;
using System.Text;

namespace Drovane.Foundation;

public static class Hash
{
    /// <summary>The MD5 digest of a text as 32 capital digits. It tells texts apart and protects nothing.</summary>
    public static string ComputeHash(string s) => Convert.ToHexString(MD5.HashData(Encoding.UTF8.GetBytes(s)));
}
