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
    private readonly Dictionary<string, List<CalledMethod>> _asked = [];
    private readonly Dictionary<Module, CallReader> _readers = [];
    private readonly Stack<CalledMethod> _toFollow = new();
    private readonly BlockingCollection<CalledMethod> _toPrepare = [];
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
            Compile(CalledMethod.Of(method));
    }

    /// <summary>Compiles a method that is only found by reflection.</summary>
    public void Compile(Delegate? hidden)
    {
        if (hidden is { Method: { DeclaringType: not null } method } && CalledMethod.Of(method) is var call && _compiled.Add(FormOf(call)))
            Compile(call);
    }

    /// <summary>Compiles the generic code to which all that leads, and returns when everything is compiled.</summary>
    public void Finish()
    {
        while (_toFollow.TryPop(out var call))
            if (call.Method.GetMethodBody()?.GetILAsByteArray() is { } code)
                Follow(call, code);
        _toPrepare.CompleteAdding();
        Task.WaitAll(_helpers);
    }

    private void Compile(CalledMethod call)
    {
        var method = call.Method;
        if (method.IsAbstract || method.Attributes.HasFlag(MethodAttributes.PinvokeImpl)
            || method.DeclaringType!.ContainsGenericParameters || Array.Exists(call.Types, static type => type.ContainsGenericParameters))
            return;

        _toPrepare.Add(call);
        _toFollow.Push(call);
    }

    private void Prepare()
    {
        Thread.CurrentThread.Priority = ThreadPriority.BelowNormal;
        foreach (var call in _toPrepare.GetConsumingEnumerable())
        {
            var method = call.Method;
            // What may answer for an interface is passed over, unless its address has been asked for.
            if (method.IsVirtual && method.Attributes.HasFlag(MethodAttributes.NewSlot))
                (method.IsGenericMethodDefinition ? ((MethodInfo)method).MakeGenericMethod(call.Types) : method)
                    .MethodHandle.GetFunctionPointer();
            RuntimeHelpers.PrepareMethod(method.MethodHandle, [.. call.AllTypes.Select(static type => type.TypeHandle)]);
        }
    }

    private void Follow(CalledMethod call, byte[] code)
    {
        var module = call.Method.Module;
        var ofType = call.Method.DeclaringType!.GenericTypeArguments;
        var isGeneric = ofType.Length + call.Types.Length > 0;
        if (!_readers.TryGetValue(module, out var reader))
            _readers.Add(module, reader = new(module));
        for (var i = 0; i < code.Length;)
        {
            var instruction = Codes[code[i] == LongCode ? (short)(LongCode << 8 | code[i + 1]) : code[i]];
            i += instruction.Size;
            // Outside of generic code the same number always means the same.
            if ((instruction.OperandType == OperandType.InlineMethod || instruction == OpCodes.Constrained)
                && BitConverter.ToInt32(code, i) is var token && (isGeneric || _read.Add((module, token))))
            {
                if (instruction == OpCodes.Constrained)
                    Make(module.ResolveType(token, ofType, call.Types));
                else
                    Meet(reader.Read(token, ofType, call.Types), isMaking: instruction == OpCodes.Newobj);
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

    private void Meet(CalledMethod call, bool isMaking)
    {
        var type = call.Method.DeclaringType!;
        if (!(call.Method.IsGenericMethod || type.IsGenericType) || type == typeof(Unsafe) || type.IsSubclassOf(typeof(Delegate))
            || (call.Types.Length == 0 && !_met.Add(call.Method)))
            return;

        if (_compiled.Add(FormOf(call)))
        {
            Compile(call);
            if (type.TypeInitializer is { } first && CalledMethod.Of(first) is var beginning && _compiled.Add(FormOf(beginning)))
                Compile(beginning);
            if (call.Method.IsVirtual && call.Types.Length > 0)
                Ask(call);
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
            if (method.IsVirtual && CalledMethod.Of(method) is var call && _compiled.Add(FormOf(call)))
                Compile(call);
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
    private void Ask(CalledMethod asked)
    {
        var parent = asked.Method.DeclaringType!;
        var form = FormOf(parent, parent.GenericTypeArguments);
        NoteIn(_asked, form, asked);
        foreach (var heir in _heirs.GetValueOrDefault(form, []))
            Answer(heir, asked);
    }

    private void Answer(Type heir, CalledMethod asked)
    {
        foreach (var method in heir.GetMethods(Own))
            if (method.IsVirtual && method.IsGenericMethodDefinition && method.Name == asked.Method.Name
                && method.GetGenericArguments().Length == asked.Types.Length
                && new CalledMethod(method, asked.Types) is var answer && _compiled.Add(FormOf(answer)))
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

    private static string FormOf(CalledMethod call) => FormOf(call.Method, call.AllTypes);

    // All classes share the same code.
    private static string FormOf(MemberInfo member, IEnumerable<Type> arguments) => $"{member.Module.Name} {member.MetadataToken}<"
        + string.Join(',', arguments.Select(static type => type.IsValueType ? FormOf(type, type.GenericTypeArguments) : "")) + ">";
}
