using System.Reflection;
using Newtonsoft.Json.Serialization;

namespace Drovane.Foundation;

/// <summary>
/// Reaches members by plain reflection. The library would have a method compiled for each, which takes longer than all the reading that
/// the game ever does.
/// </summary>
internal class QuickStartResolver : DefaultContractResolver
{
    /// <summary>For all that isn't saved. Its readers share it, so that each class is examined once.</summary>
    public static readonly QuickStartResolver Plain = new();

    protected override IValueProvider CreateMemberValueProvider(MemberInfo member) => new ReflectionValueProvider(member);

    protected override JsonContract CreateContract(Type objectType)
    {
        var contract = base.CreateContract(objectType);
        if (contract.DefaultCreator is not null)
            contract.DefaultCreator = () => Activator.CreateInstance(contract.CreatedType, nonPublic: true)!;
        return contract;
    }
}
