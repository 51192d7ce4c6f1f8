using System.Collections.Immutable;
using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;

namespace Drovane.Engine;

/// <summary>A method and, when it is generic itself, the types for which it is called.</summary>
internal readonly record struct CalledMethod(MethodBase Method, Type[] Types)
{
    public IEnumerable<Type> AllTypes => Method.DeclaringType!.GenericTypeArguments.Concat(Types);

    public static CalledMethod Of(MethodBase method) => new(method, method.IsGenericMethod ? method.GetGenericArguments() : []);
}

/// <summary>
/// Reads which methods the code of a module calls. Reflection could name a generic method together with its types, but keeps each that it
/// ever named, and all that it knows of their classes: nearly 30 MB after a warm-up.
/// </summary>
internal sealed class CallReader : ISignatureTypeProvider<Type, CallReader.Caller>
{
    private readonly Module _module;
    private readonly MetadataReader _metadata;

    public unsafe CallReader(Module module)
    {
        _module = module;
        if (!module.Assembly.TryGetRawMetadata(out var start, out var length))
            throw new NotSupportedException($"{module.Name} doesn't say what it calls");

        _metadata = new(start, length);
    }

    public CalledMethod Read(int token, Type[] ofType, Type[] ofMethod)
    {
        var called = MetadataTokens.EntityHandle(token);
        if (called.Kind != HandleKind.MethodSpecification)
            return CalledMethod.Of(_module.ResolveMethod(token, ofType, ofMethod)!);

        var generic = _metadata.GetMethodSpecification((MethodSpecificationHandle)called);
        var method = (MethodInfo)_module.ResolveMethod(MetadataTokens.GetToken(generic.Method), ofType, ofMethod)!;
        return new(method.GetGenericMethodDefinition(), [.. generic.DecodeSignature(this, new(ofType, ofMethod))]);
    }

    public Type GetPrimitiveType(PrimitiveTypeCode code) =>
        typeof(object).Assembly.GetType($"{nameof(System)}.{code}", throwOnError: true)!;

    public Type GetTypeFromDefinition(MetadataReader reader, TypeDefinitionHandle handle, byte kind) => Resolve(handle, default);

    public Type GetTypeFromReference(MetadataReader reader, TypeReferenceHandle handle, byte kind) => Resolve(handle, default);

    public Type GetTypeFromSpecification(MetadataReader reader, Caller caller, TypeSpecificationHandle handle, byte kind) =>
        Resolve(handle, caller);

    public Type GetGenericTypeParameter(Caller caller, int index) => caller.OfType[index];

    public Type GetGenericMethodParameter(Caller caller, int index) => caller.OfMethod[index];

    public Type GetGenericInstantiation(Type open, ImmutableArray<Type> arguments) => open.MakeGenericType([.. arguments]);

    public Type GetSZArrayType(Type item) => item.MakeArrayType();

    public Type GetArrayType(Type item, ArrayShape shape) => item.MakeArrayType(shape.Rank);

    public Type GetByReferenceType(Type type) => type.MakeByRefType();

    public Type GetPointerType(Type type) => type.MakePointerType();

    public Type GetFunctionPointerType(MethodSignature<Type> signature) => typeof(nint);

    public Type GetModifiedType(Type modifier, Type type, bool isRequired) => type;

    public Type GetPinnedType(Type type) => type;

    private Type Resolve(EntityHandle handle, Caller caller) =>
        _module.ResolveType(MetadataTokens.GetToken(handle), caller.OfType, caller.OfMethod);

    /// <summary>For which types the calling code itself was made.</summary>
    public readonly record struct Caller(Type[] OfType, Type[] OfMethod);
}
