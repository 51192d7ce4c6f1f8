using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Drovane.Foundation;

/// <summary>
/// Saves a value of several possible classes together with the name of its class. Only the classes listed are ever
/// built: saved text can't name another. A value of an unknown class reads as missing.
/// </summary>
public abstract class KnownTypesConverter<T>(params Type[] types) : JsonConverter<T> where T : class
{
    private const string Tag = "$type";

    public override void WriteJson(JsonWriter writer, T? value, JsonSerializer serializer)
    {
        if (value is null)
        {
            writer.WriteNull();
            return;
        }

        var members = JObject.FromObject(value, serializer);
        members.AddFirst(new JProperty(Tag, value.GetType().Name));
        members.WriteTo(writer);
    }

    public override T? ReadJson(JsonReader reader, Type objectType, T? existingValue, bool hasExistingValue, JsonSerializer serializer)
    {
        if (reader.TokenType != JsonToken.StartObject)
        {
            reader.Skip();
            return null;
        }

        var members = JObject.Load(reader);
        var name = (string?)members[Tag];
        if (Array.Find(types, known => known.Name == name) is { } type)
            return (T?)members.ToObject(type, serializer);

        Log.Error($"{GetType().Name}: saved class '{name}' is unknown");
        return null;
    }
}
