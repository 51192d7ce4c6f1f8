using System.Reflection;
using System.Runtime.CompilerServices;
using Drovane.Data;
using Drovane.Model;
using Drovane.Run.Perks;

namespace Drovane.App;

/// <summary>
/// Has the game's code compiled behind its first pictures. Otherwise the first shot, the first kill and the first screen of
/// each kind would wait for the compiler.
/// </summary>
public static class Warmup
{
    /// <summary>Whose classes the screens show.</summary>
    private const string Screens = "Drovane.Screens";

    private const BindingFlags Own =
        BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    public static void Begin() => Task.Run(CompileAll).WrapErrors();

    public static void CompileAll()
    {
        // First: the start-up is about to read the player.
        JsonSerialization.Expect(typeof(PlayerModel));
        var bases = new HashSet<Type>();
        foreach (var assembly in (Assembly[])[typeof(Headless).Assembly, typeof(Warmup).Assembly])
            foreach (var type in assembly.GetTypes())
                if (!type.ContainsGenericParameters && !type.IsSubclassOf(typeof(Delegate)))
                {
                    if (type.IsClass && type.Namespace?.StartsWith(Screens, StringComparison.Ordinal) == true)
                        Scope.Expect(type);
                    if (!type.IsAbstract && (type.IsSubclassOf(typeof(Component)) || type.IsSubclassOf(typeof(Definition))))
                        AuthoredAttribute.Expect(type);
                    Compile(type, []);
                    for (var parent = type.BaseType; parent is { IsGenericType: true } && bases.Add(parent); parent = parent.BaseType)
                        Compile(parent, [.. parent.GenericTypeArguments.Select(static argument => argument.TypeHandle)]);
                }
        TryOut();
    }

    // Tables and queries of our own values are compiled when first used. These stand behind the description of every perk.
    private static void TryOut()
    {
        PerkStatusEffects.GetStatusEffectPerkId(new PerksData { Id = "", Effect = "" });
        PerkTexts.FillIn("{0}", [1]);
    }

    private static void Compile(Type type, RuntimeTypeHandle[] arguments)
    {
        foreach (var method in type.GetMethods(Own).Concat<MethodBase>(type.GetConstructors(Own)))
            if (!method.IsAbstract && !method.ContainsGenericParameters && !method.Attributes.HasFlag(MethodAttributes.PinvokeImpl))
            {
                // What only answers for an interface is passed over, unless its address has been asked for.
                if (method.IsFinal)
                    method.MethodHandle.GetFunctionPointer();
                RuntimeHelpers.PrepareMethod(method.MethodHandle, arguments);
            }
    }
}
