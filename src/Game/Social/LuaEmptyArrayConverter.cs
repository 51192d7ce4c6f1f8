using System.Collections;
using Newtonsoft.Json;

namespace Drovane.Social;

/// <summary>The server writes an empty list as an empty object. Here it becomes a list again.</summary>
public sealed class LuaEmptyArrayConverter : JsonConverter
{
    public override bool CanWrite => false;

    public override bool CanConvert(Type objectType) => typeof(IList).IsAssignableFrom(objectType);

    public override object? ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer)
    {
        if (reader.TokenType != JsonToken.StartObject)
            return serializer.Deserialize(reader, objectType);

        reader.Skip();
        return Activator.CreateInstance(objectType);
    }

    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) => throw new NotSupportedException();
}
