using Newtonsoft.Json;

namespace Drovane.Social;

/// <summary>Reads what other players have had a hand in: a member that makes no sense costs only itself.</summary>
internal static class UntrustedJson
{
    private static readonly JsonSerializerSettings Forgiving = new()
    {
        ContractResolver = QuickStartResolver.Plain,
        DateParseHandling = DateParseHandling.None,
        Error = static (_, problem) => problem.ErrorContext.Handled = true,
    };

    /// <summary>Null when nothing of it can be read.</summary>
    public static T? Read<T>(string? json) where T : class =>
        string.IsNullOrEmpty(json) ? null : JsonConvert.DeserializeObject<T>(json, Forgiving);

    /// <summary>Gets ready to read such a class. The first time takes long.</summary>
    public static void Expect<T>(T example) where T : class => Read<T>(JsonConvert.SerializeObject(example));
}
