using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Drovane.Foundation;

/// <summary>
/// Saves a value of several possible classes together with the name of its class. Only the classes listed are ever
/// built: saved text can't name another. A value of an unknown class reads as missing.
/// </summary>
public abstract class KnownTypesConverter<T>(params Type[] types) : JsonConverter<T>, INamesClass where T : class
{
    public override void WriteJson(JsonWriter writer, T? value, JsonSerializer serializer)
    {
        if (value is null)
            writer.WriteNull();
        else
            INamesClass.Write(writer, value, serializer);
    }

    public override T? ReadJson(JsonReader reader, Type objectType, T? existingValue, bool hasExistingValue, JsonSerializer serializer)
    {
        if (reader.TokenType != JsonToken.StartObject)
        {
            reader.Skip();
            return null;
        }

        var members = JObject.Load(reader);
        var name = (string?)members[INamesClass.Tag];
        if (Array.Find(types, known => known.Name == name) is { } type)
            return (T?)members.ToObject(type, serializer);

        Log.Error($"{GetType().Name}: saved class '{name}' is unknown");
        return null;
    }
}

/// <summary>Writes a value as usual, with the name of its class as the first member.</summary>
internal interface INamesClass
{
    const string Tag = "$type";

    static void Write(JsonWriter writer, object value, JsonSerializer serializer)
    {
        var members = JObject.FromObject(value, serializer);
        members.AddFirst(new JProperty(Tag, value.GetType().Name));
        members.WriteTo(writer);
    }
}
