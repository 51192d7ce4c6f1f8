using System.Collections.Concurrent;
using System.Reflection;

namespace Drovane.Engine;

[Flags]
internal enum Steps
{
    None = 0,
    Physics = 1,
    Update = 2,
    LateUpdate = 4,
    Start = 8,
    Touch = 16,
    TouchStay = 32,
    App = 64,
    Pointer = 128,
    Select = 256,
}

/// <summary>What the engine needs to know about a component class: its order and the steps it overrides.</summary>
internal sealed class ComponentType
{
    private static readonly ConcurrentDictionary<Type, ComponentType> All = new();

    public readonly Type Class;
    public readonly int Order;
    public readonly Steps Steps;

    /// <summary>Which pointer steps it overrides, one bit for each <see cref="PointerStep"/>.</summary>
    public readonly int PointerSteps;

    /// <summary>The kinds of event it hears while enabled.</summary>
    public readonly Channel[] Hears;

    private ComponentType(Type type)
    {
        Class = type;
        Order = type.GetCustomAttribute<OrderAttribute>(inherit: true)?.Number ?? 0;
        Steps = Flag("OnPhysics", Steps.Physics) | Flag("OnUpdate", Steps.Update) | Flag("OnLateUpdate", Steps.LateUpdate)
            | Flag("OnStart", Steps.Start) | Flag("OnTouchBegin", Steps.Touch) | Flag("OnTouchEnd", Steps.Touch)
            | Flag("OnTouchStay", Steps.TouchStay | Steps.Touch)
            | Flag("OnAppPause", Steps.App) | Flag("OnAppFocus", Steps.App) | Flag("OnAppQuit", Steps.App)
            | Flag("OnSelected", Steps.Select) | Flag("OnDeselected", Steps.Select);
        foreach (var step in Enum.GetValues<PointerStep>())
            if (Overrides(step == PointerStep.Click ? "OnClick" : step is PointerStep.DragBegin or PointerStep.Drag or PointerStep.DragEnd
                    or PointerStep.Scroll ? "On" + step : "OnPointer" + step))
                PointerSteps |= 1 << (int)step;
        if (PointerSteps != 0)
            Steps |= Steps.Pointer;
        Hears = [.. type.GetInterfaces()
            .Where(i => i.IsGenericType && i.GetGenericTypeDefinition() == typeof(IHear<>))
            .Select(i => Channel.For(i.GetGenericArguments()[0]))];

        Steps Flag(string method, Steps step) => Overrides(method) ? step : Steps.None;

        bool Overrides(string method) =>
            type.GetMethod(method, BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public)!.DeclaringType
            != typeof(Component);
    }

    public static ComponentType Of(Type type) => All.GetOrAdd(type, static t => new ComponentType(t));

    public bool Has(Steps step) => (Steps & step) != 0;
}
