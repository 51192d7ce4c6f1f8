/*
 * Finds the static methods marked as converters and wraps them so that a bound value can be passed
 * through. Methods holds them by name after one search through the program's classes; Named and
 * Find choose among them, and Of builds a typed wrapper around the choice. The wrapper calls
 * through a delegate, so reflection costs time when it is built and not at each conversion.
 */
using System.Reflection;

namespace Drovane.Engine;

/// <summary>A call of a converter method with its argument, if it has one.</summary>
internal abstract class Converter
{
    /// <summary>
    /// A static class is one that is both abstract and sealed at run time.
    /// </summary>
    private static readonly Lazy<ILookup<string, MethodInfo>> Methods = new(() => Classes.All
        .Where(t => t is { IsAbstract: true, IsSealed: true })
        .SelectMany(t => t.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.DeclaredOnly))
        .Where(m => m.IsDefined(typeof(ConverterAttribute)))
        .ToLookup(m => m.Name));

    public abstract Value Convert(in Value value);

    /// <summary>Looks through the program for its converters, which takes a while.</summary>
    public static void Prepare() => _ = Methods.Value;

    public static IEnumerable<string> Names => Methods.Value.Select(g => g.Key);

    /// <summary>The method for a value of that type. The name may carry its class, as in PetConverters.GetName.</summary>
    public static MethodInfo? Find(string name, bool hasArgument, Type type)
    {
        // The value is the last parameter; a written argument comes before it.
        var fitting = Named(name)
            .Where(m => m.GetParameters() is var given && given.Length == (hasArgument ? 2 : 1)
            && given[^1].ParameterType.IsAssignableFrom(type))
            .ToList();
        // For a Dog, a method that takes Dog wins over one that takes Pet, though both fit.
        return fitting.Find(m => m.GetParameters()[^1].ParameterType == type) ?? fitting.FirstOrDefault();
    }

    public static IEnumerable<MethodInfo> Named(string name)
    {
        var point = name.LastIndexOf('.');
        // An unknown name gives an empty sequence, not an exception.
        return Methods.Value[name[(point + 1)..]].Where(m => point < 0 || m.DeclaringType!.Name == name[..point]);
    }

    public static Converter Of(MethodInfo method, string? argument)
    {
        var given = method.GetParameters();
        return argument is null
            ? (Converter)Activator.CreateInstance(typeof(Plain<,>).MakeGenericType(given[0].ParameterType, method.ReturnType), method)!
            : (Converter)Activator.CreateInstance(
                typeof(WithArgument<,,>).MakeGenericType(given[0].ParameterType, given[1].ParameterType, method.ReturnType), method,
                    argument)!;
    }

    /// <summary>
    /// Where TryGet gives nothing, the cast from the boxed value covers wider parameter types such
    /// as object.
    /// </summary>
    private static T Input<T>(in Value value) => value.TryGet(out T? input) ? input! : (T)value.Boxed()!;

    private sealed class Plain<TIn, TOut>(MethodInfo method) : Converter
    {
        private readonly Func<TIn, TOut> _call = method.CreateDelegate<Func<TIn, TOut>>();

        public override Value Convert(in Value value) => Value.Of(_call(Input<TIn>(value)));
    }

    private sealed class WithArgument<TArgument, TIn, TOut> : Converter
    {
        private readonly Func<TArgument, TIn, TOut> _call;
        private readonly TArgument _argument;

        public WithArgument(MethodInfo method, string argument)
        {
            _call = method.CreateDelegate<Func<TArgument, TIn, TOut>>();
            // Parsed once here, since the written argument is the same for each conversion.
            if (TextForm<TArgument>.Parser is not { } parser || !parser(argument, out _argument!))
                throw new FormatException($"{method.Name} needs {TextForm<TArgument>.Expected} as its argument, not '{argument}'");
        }

        public override Value Convert(in Value value) => Value.Of(_call(_argument, Input<TIn>(value)));
    }
}
