using System.Globalization;
using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Drovane.Foundation;

internal class StoredContractResolver : QuickStartResolver
{
    protected override JsonProperty CreateProperty(MemberInfo member, MemberSerialization memberSerialization)
    {
        var property = base.CreateProperty(member, memberSerialization);
        if (member.IsDefined(typeof(AlwaysWriteAttribute), inherit: true))
            property.DefaultValueHandling = DefaultValueHandling.Include;
        return property;
    }

    protected override JsonDictionaryContract CreateDictionaryContract(Type objectType)
    {
        var contract = base.CreateDictionaryContract(objectType);
        if (contract.DictionaryKeyType is { IsEnum: true } keys)
            contract.DictionaryKeyResolver = name => Convert.ToInt64(Enum.Parse(keys, name)).ToString(CultureInfo.InvariantCulture);
        return contract;
    }
}
