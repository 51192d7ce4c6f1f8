using System.Globalization;
using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Drovane.Foundation;

internal class StoredContractResolver : DefaultContractResolver
{
    protected override JsonProperty CreateProperty(MemberInfo member, MemberSerialization memberSerialization)
    {
        var property = base.CreateProperty(member, memberSerialization);
        if (member.IsDefined(typeof(AlwaysWriteAttribute), inherit: true))
            property.DefaultValueHandling = DefaultValueHandling.Include;
        return property;
    }

    protected override IValueProvider CreateMemberValueProvider(MemberInfo member)
    {
        var usual = base.CreateMemberValueProvider(member);
        if (member is not PropertyInfo { DeclaringType: { IsClass: true } owner, GetMethod: { IsStatic: false } getter,
            PropertyType: { IsValueType: true } type }
            || Nullable.GetUnderlyingType(type) is not null)
            return usual;

        var read = getter.CreateDelegate(typeof(Func<,>).MakeGenericType(owner, type));
        return (IValueProvider)Activator.CreateInstance(typeof(SharedBoxProvider<,>).MakeGenericType(owner, type), usual, read)!;
    }

    protected override JsonDictionaryContract CreateDictionaryContract(Type objectType)
    {
        var contract = base.CreateDictionaryContract(objectType);
        contract.Converter ??= CountsConverter.For(objectType);
        if (contract.DictionaryKeyType is { IsEnum: true } keys)
            contract.DictionaryKeyResolver = name => Convert.ToInt64(Enum.Parse(keys, name)).ToString(CultureInfo.InvariantCulture);
        return contract;
    }
}
