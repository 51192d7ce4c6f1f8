using System.Collections;
using System.Reflection;
using Newtonsoft.Json.Serialization;

namespace Drovane.Foundation;

/// <summary>Takes nulls out of the lists and maps that were read, except where a member is declared to hold them.</summary>
internal sealed class NullDroppingResolver : StoredContractResolver
{
    private const BindingFlags AllInstance = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    protected override JsonObjectContract CreateObjectContract(Type objectType)
    {
        var contract = base.CreateObjectContract(objectType);
        foreach (var property in contract.Properties.Where(IsCollectionWithoutNulls))
            contract.OnDeserializedCallbacks.Add((owner, _) => DropNulls(property.ValueProvider!.GetValue(owner)));
        return contract;
    }

    private static bool IsCollectionWithoutNulls(JsonProperty property)
    {
        if (property is not { Ignored: false, Writable: true, PropertyType.IsGenericType: true, DeclaringType: { } owner }
            || !property.PropertyType.IsAssignableTo(typeof(ICollection)))
            return false;

        // What a type parameter may hold can't be seen from here; none of ours holds null.
        if (owner.IsGenericType)
            return true;

        var declared = owner.GetProperty(property.UnderlyingName!, AllInstance) is { } member
            ? new NullabilityInfoContext().Create(member)
            : new NullabilityInfoContext().Create(owner.GetField(property.UnderlyingName!, AllInstance)!);
        return declared.GenericTypeArguments[^1] is { ReadState: NullabilityState.NotNull, Type.IsValueType: false };
    }

    private static void DropNulls(object? collection)
    {
        if (collection is IDictionary map)
            foreach (var key in map.Keys.Cast<object>().Where(key => map[key] is null).ToList())
                map.Remove(key);
        else if (collection is IList list)
            while (list.Contains(null))
                list.Remove(null);
    }
}
