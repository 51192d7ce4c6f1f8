using System.Reflection;
using System.Runtime.CompilerServices;

namespace Drovane.App;

/// <summary>
/// Has the game's code compiled behind its first pictures. Otherwise the first shot, the first kill and the first screen of
/// each kind would wait for the compiler.
/// </summary>
public static class Warmup
{
    private const BindingFlags Own = BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    public static void Begin() => Task.Run(CompileAll).WrapErrors();

    public static void CompileAll()
    {
        foreach (var assembly in (Assembly[])[typeof(Headless).Assembly, typeof(Warmup).Assembly])
            foreach (var type in assembly.GetTypes())
                if (!type.ContainsGenericParameters && !type.IsSubclassOf(typeof(Delegate)))
                    Compile(type);
    }

    private static void Compile(Type type)
    {
        foreach (var method in type.GetMethods(Own).Concat<MethodBase>(type.GetConstructors(Own)))
            if (!method.IsAbstract && !method.ContainsGenericParameters && !method.Attributes.HasFlag(MethodAttributes.PinvokeImpl))
                RuntimeHelpers.PrepareMethod(method.MethodHandle);
    }
}
