using System.Collections.Concurrent;
using System.Reflection;
using System.Reflection.Emit;
using System.Runtime.CompilerServices;

namespace Drovane.Engine;

/// <summary>
/// Has code compiled before anybody waits for it. Generic code is compiled anew for each kind of value that it works on, so it must be
/// followed from those who use it.
/// </summary>
public sealed class Precompiler
{
    private const BindingFlags Own =
        BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    private const byte LongCode = 0xfe;

    private static readonly Dictionary<short, OpCode> Codes = typeof(OpCodes).GetFields(BindingFlags.Public | BindingFlags.Static)
        .Select(static field => (OpCode)field.GetValue(null)!).ToDictionary(static code => code.Value);

    private readonly HashSet<string> _compiled = [];
    private readonly HashSet<(Module, int)> _read = [];
    private readonly HashSet<MethodBase> _met = [];
    private readonly HashSet<Type> _made = [];
    private readonly Dictionary<string, List<Type>> _heirs = [];
    private readonly Dictionary<string, List<MethodInfo>> _asked = [];
    private readonly Stack<MethodBase> _toFollow = new();
    private readonly BlockingCollection<MethodBase> _toPrepare = [];
    private readonly Task[] _helpers;

    public Precompiler()
    {
        // The game is starting meanwhile, and needs the other half.
        _helpers = new Task[Math.Max(1, Environment.ProcessorCount / 2)];
        for (var i = 0; i < _helpers.Length; i++)
            _helpers[i] = Task.Factory.StartNew(Prepare, CancellationToken.None, TaskCreationOptions.LongRunning, TaskScheduler.Default);
    }

    /// <summary>Compiles what a class does itself.</summary>
    public void Compile(Type type)
    {
        if (type.ContainsGenericParameters || type.IsSubclassOf(typeof(Delegate))
            || !_compiled.Add(FormOf(type, type.GenericTypeArguments)))
            return;

        foreach (var method in type.GetMethods(Own).Concat<MethodBase>(type.GetConstructors(Own)))
            Compile(method);
    }

    /// <summary>Compiles a method that is only found by reflection.</summary>
    public void Compile(Delegate? hidden)
    {
        if (hidden is { Method: { DeclaringType: not null } method } && _compiled.Add(FormOf(method)))
            Compile(method);
    }

    /// <summary>Compiles the generic code to which all that leads, and returns when everything is compiled.</summary>
    public void Finish()
    {
        while (_toFollow.TryPop(out var method))
            if (method.GetMethodBody()?.GetILAsByteArray() is { } code)
                Follow(method, code);
        _toPrepare.CompleteAdding();
        Task.WaitAll(_helpers);
    }

    private void Compile(MethodBase method)
    {
        if (method.IsAbstract || method.ContainsGenericParameters || method.Attributes.HasFlag(MethodAttributes.PinvokeImpl))
            return;

        _toPrepare.Add(method);
        _toFollow.Push(method);
    }

    private void Prepare()
    {
        Thread.CurrentThread.Priority = ThreadPriority.BelowNormal;
        foreach (var method in _toPrepare.GetConsumingEnumerable())
        {
            // What may answer for an interface is passed over, unless its address has been asked for.
            if (method.IsVirtual && method.Attributes.HasFlag(MethodAttributes.NewSlot))
                method.MethodHandle.GetFunctionPointer();
            RuntimeHelpers.PrepareMethod(method.MethodHandle, [.. ArgumentsOf(method).Select(static argument => argument.TypeHandle)]);
        }
    }

    private void Follow(MethodBase method, byte[] code)
    {
        var ofType = method.DeclaringType!.GenericTypeArguments;
        var ofMethod = method.IsGenericMethod ? method.GetGenericArguments() : [];
        var isGeneric = ofType.Length + ofMethod.Length > 0;
        for (var i = 0; i < code.Length;)
        {
            var instruction = Codes[code[i] == LongCode ? (short)(LongCode << 8 | code[i + 1]) : code[i]];
            i += instruction.Size;
            // Outside of generic code the same number always means the same.
            if ((instruction.OperandType == OperandType.InlineMethod || instruction == OpCodes.Constrained)
                && BitConverter.ToInt32(code, i) is var token && (isGeneric || _read.Add((method.Module, token))))
            {
                if (instruction == OpCodes.Constrained)
                    Make(method.Module.ResolveType(token, ofType, ofMethod));
                else
                    Meet(method.Module.ResolveMethod(token, ofType, ofMethod)!, isMaking: instruction == OpCodes.Newobj);
            }
            i += instruction.OperandType switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                OperandType.InlineVar => 2,
                OperandType.InlineI8 or OperandType.InlineR => 8,
                OperandType.InlineSwitch => 4 + 4 * BitConverter.ToInt32(code, i),
                _ => 4,
            };
        }
    }

    private void Meet(MethodBase method, bool isMaking)
    {
        var type = method.DeclaringType!;
        if (!(method.IsGenericMethod || type.IsGenericType) || type == typeof(Unsafe) || type.IsSubclassOf(typeof(Delegate))
            || !_met.Add(method))
            return;

        if (_compiled.Add(FormOf(method)))
        {
            Compile(method);
            if (type.TypeInitializer is { } first && _compiled.Add(FormOf(first)))
                Compile(first);
            if (method is MethodInfo { IsVirtual: true, IsGenericMethod: true } asked)
                Ask(asked);
        }
        if (isMaking)
            Make(type);
    }

    /// <summary>What stays hidden behind an interface, such as the steps of a query, nobody names when calling it.</summary>
    private void Make(Type type)
    {
        if (!type.IsGenericType || IsCommon(type) || type.ContainsGenericParameters || !_made.Add(type)
            || !_compiled.Add(FormOf(type, type.GenericTypeArguments)))
            return;

        foreach (var method in type.GetMethods(Own))
            if (method.IsVirtual && _compiled.Add(FormOf(method)))
                Compile(method);
        for (var parent = type.BaseType; parent is { IsGenericType: true }; parent = parent.BaseType)
        {
            var form = FormOf(parent, parent.GenericTypeArguments);
            NoteIn(_heirs, form, type);
            foreach (var asked in _asked.GetValueOrDefault(form, []))
                Answer(type, asked);
        }
        if (type.BaseType is { } first)
            Make(first);
    }

    /// <summary>A generic method of a parent is answered by its heirs, such as a query's next step by the step before it.</summary>
    private void Ask(MethodInfo asked)
    {
        var form = FormOf(asked.DeclaringType!, asked.DeclaringType!.GenericTypeArguments);
        NoteIn(_asked, form, asked);
        foreach (var heir in _heirs.GetValueOrDefault(form, []))
            Answer(heir, asked);
    }

    private void Answer(Type heir, MethodInfo asked)
    {
        var arguments = asked.GetGenericArguments();
        foreach (var method in heir.GetMethods(Own))
            if (method.IsVirtual && method.IsGenericMethodDefinition && method.Name == asked.Name
                && method.GetGenericArguments().Length == arguments.Length
                && method.MakeGenericMethod(arguments) is var answer && _compiled.Add(FormOf(answer)))
                Compile(answer);
    }

    private static void NoteIn<T>(Dictionary<string, List<T>> lists, string form, T one)
    {
        if (!lists.TryGetValue(form, out var list))
            lists.Add(form, list = []);
        list.Add(one);
    }

    /// <summary>Of the runtime's own lists and tables nearly all that is used is also named.</summary>
    private static bool IsCommon(Type type) => type.IsPublic && type.Namespace!.StartsWith(nameof(System), StringComparison.Ordinal);

    private static IEnumerable<Type> ArgumentsOf(MethodBase method) =>
        method.DeclaringType!.GenericTypeArguments.Concat(method.IsGenericMethod ? method.GetGenericArguments() : []);

    private static string FormOf(MethodBase method) => FormOf(method, ArgumentsOf(method));

    // All classes share the same code.
    private static string FormOf(MemberInfo member, IEnumerable<Type> arguments) => $"{member.Module.Name} {member.MetadataToken}<"
        + string.Join(',', arguments.Select(static type => type.IsValueType ? FormOf(type, type.GenericTypeArguments) : "")) + ">";
}
