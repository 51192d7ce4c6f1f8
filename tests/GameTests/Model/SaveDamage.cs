using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Drovane.GameTests.Model;

/// <summary>Makes damaged saves out of a good one. The same seed gives the same damage.</summary>
internal sealed class SaveDamage(int seed)
{
    private static readonly string[] WrongValues = ["null", "\"Unknown\"", "-1", "0", "2147483647", "-2147483648", "9223372036854775807",
        "{}", "[]"];

    private readonly Random _random = new(seed);

    public byte[] FlipBit(byte[] file)
    {
        byte[] flipped = [.. file];
        flipped[_random.Next(file.Length)] ^= (byte)(1 << _random.Next(8));
        return flipped;
    }

    /// <summary>Each wrong value in each place of the document, shuffled. Of a list only the first entry is taken.</summary>
    /// <param name="json">The good save.</param>
    /// <param name="under">Only places whose path begins so.</param>
    /// <param name="first">Cases that go before the others, as they are described.</param>
    public IEnumerable<(string What, string Json)> WithOneWrongValue(string json, string under = "", string[]? first = null)
    {
        var cases = JObject.Parse(json).Descendants()
            .Where(token => token is not JProperty
            && token.AncestorsAndSelf().All(step => step.Parent is not JArray || step.Previous is null))
            .Where(token => token.Path.StartsWith(under, StringComparison.Ordinal))
            .SelectMany(token => WrongValues.Select(value => (token.Path, Value: value))).ToArray();
        _random.Shuffle(cases);
        return cases.OrderBy(wrong => first?.Contains($"{wrong.Path} = {wrong.Value}") != true)
            .Select(wrong => ($"{wrong.Path} = {wrong.Value}", With(json, wrong.Path, wrong.Value)));
    }

    public static string With(string json, string path, string value)
    {
        if (path == "")
            return value;

        var document = JObject.Parse(json);
        document.SelectToken(path, errorWhenNoMatch: true)!.Replace(JToken.Parse(value));
        return document.ToString(Formatting.None);
    }
}
