using System.Runtime.CompilerServices;

namespace Drovane.Engine;

/// <summary>Runs the steps of life: created, enabled, start, disabled, destroyed, each in its order.</summary>
internal static class Life
{
    public static readonly StepList Physics = new("OnPhysics", static (c, s) => c.CallPhysics(s));
    public static readonly StepList Updates = new("OnUpdate", static (c, s) => c.CallUpdate(s));
    public static readonly StepList LateUpdates = new("OnLateUpdate", static (c, s) => c.CallLateUpdate(s));

    /// <summary>Those that want to hear of pause, focus and quit.</summary>
    public static readonly List<Component> AppListeners = [];

    private static readonly PriorityQueue<Component, (int Order, long Age)> Starting = new();
    private static readonly List<SceneObject> Dying = [];
    private static readonly Stack<List<Component>> Spare = new();
    private static readonly Comparison<Component> ByOrder = static (a, b) =>
        a.Type.Order != b.Type.Order ? a.Type.Order.CompareTo(b.Type.Order) : a.Age.CompareTo(b.Age);

    /// <summary>Creates all components of a tree that became active, then enables all, in the same order.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static void SwitchOn(SceneObject root)
    {
        var components = Rent();
        Gather(root, components, markActive: true);
        SortByOrder(components);
        foreach (var component in components)
            if (component.Object.ActiveInScene)
                Create(component);
        foreach (var component in components)
            Follow(component);
        Return(components);
    }

    public static void SwitchOn(Component component)
    {
        Create(component);
        Follow(component);
    }

    /// <summary>Runs only the created steps, on what would be active if the root were.</summary>
    public static void Create(SceneObject root)
    {
        var components = Rent();
        Gather(root, components, markActive: false);
        SortByOrder(components);
        foreach (var component in components)
            Create(component);
        Return(components);
    }

    /// <summary>Ends touches while everything is whole, then disables children before parents, then stops routines.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static void SwitchOff(SceneObject root)
    {
        var components = Rent();
        GatherActive(root, components);
        foreach (var component in components)
            if (component is Collider { IsOn: true } collider)
                Engine.Physics.EndTouches(collider);
        MarkInactive(root);
        for (var i = components.Count - 1; i >= 0; i--)
            Follow(components[i]);
        Return(components);
        StopRoutines(root);
    }

    public static void SwitchOff(Component component)
    {
        if (component is Collider { IsOn: true } collider)
            Engine.Physics.EndTouches(collider);
        if (component.IsOn)
            Disable(component);
    }

    /// <summary>Brings a component in line with its own switch and its object's.</summary>
    public static void Follow(Component component)
    {
        var on = component is { Enabled: true, WasCreated: true, IsAlive: true } && component.Object.ActiveInScene;
        if (on == component.IsOn)
            return;

        if (on)
            Enable(component);
        else
            SwitchOff(component);
    }

    /// <summary>Starts whatever waits for it, again and again, until nothing does.</summary>
    public static void StartPass()
    {
        while (Starting.TryDequeue(out var component, out _))
        {
            component.IsWaitingToStart = false;
            if (!component.IsOn || component.HasStarted)
                continue;

            component.HasStarted = true;
            if (component.Type.Has(Steps.Start))
                Try(component, "OnStart", static c => c.CallStart());
            if (component.IsOn)
                Join(component);
        }
    }

    public static void TakeApart(SceneObject o) => Dying.Add(o);

    public static void EndFrame()
    {
        if (Dying.Count == 0)
            return;

        // A destroyed step may destroy more.
        for (var i = 0; i < Dying.Count; i++)
            Dying[i].Dismantle();
        Dying.Clear();
        Engine.Physics.Forget();
        Scratch.Clear();
    }

    public static void Report(Component component, string step, Exception error) =>
        Log.Error($"{component.GetType().Name}.{step} on {component.Object?.Path}", error);

    private static void Create(Component component)
    {
        if (component.WasCreated || !component.IsAlive)
            return;

        component.WasCreated = true;
        Try(component, "OnCreated", static c => c.CallCreated());
    }

    private static void Enable(Component component)
    {
        component.IsOn = true;
        foreach (var channel in component.Type.Hears)
            channel.Add(component);
        if (component.Type.Has(Steps.App))
            AppListeners.Add(component);
        Try(component, "OnEnabled", static c => c.CallEnabled());
        if (!component.IsOn)
            return;

        if (component.HasStarted)
            Join(component);
        else if (!component.IsWaitingToStart)
        {
            component.IsWaitingToStart = true;
            Starting.Enqueue(component, (component.Type.Order, component.Age));
        }
    }

    private static void Disable(Component component)
    {
        component.IsOn = false;
        foreach (var channel in component.Type.Hears)
            channel.Remove(component);
        if (component.Type.Has(Steps.App))
            AppListeners.Remove(component);
        if (component.HasStarted)
            Leave(component);
        Try(component, "OnDisabled", static c => c.CallDisabled());
    }

    private static void Join(Component component)
    {
        if (component.Type.Has(Steps.Update))
            Updates.Add(component);
        if (component.Type.Has(Steps.LateUpdate))
            LateUpdates.Add(component);
        if (component.Type.Has(Steps.Physics))
            Physics.Add(component);
    }

    private static void Leave(Component component)
    {
        if (component.Type.Has(Steps.Update))
            Updates.Remove(component);
        if (component.Type.Has(Steps.LateUpdate))
            LateUpdates.Remove(component);
        if (component.Type.Has(Steps.Physics))
            Physics.Remove(component);
    }

    private static void Try(Component component, string step, Action<Component> call)
    {
        try
        {
            call(component);
        }
        catch (Exception error)
        {
            Report(component, step, error);
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void Gather(SceneObject o, List<Component> components, bool markActive)
    {
        if (!o.Active)
            return;

        if (markActive)
            o.ActiveInScene = true;
        components.AddRange(o.Components);
        foreach (var child in o.ChildList)
            Gather(child, components, markActive);
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void GatherActive(SceneObject o, List<Component> components)
    {
        if (!o.ActiveInScene)
            return;

        components.AddRange(o.Components);
        foreach (var child in o.ChildList)
            GatherActive(child, components);
    }

    private static void MarkInactive(SceneObject o)
    {
        if (!o.ActiveInScene)
            return;

        o.ActiveInScene = false;
        foreach (var child in o.ChildList)
            MarkInactive(child);
    }

    private static void StopRoutines(SceneObject o)
    {
        if (o.ActiveInScene)
            return;

        if (o.Routines is { Count: > 0 })
            Routine.StopAll(o, null);
        foreach (var child in o.ChildList)
            StopRoutines(child);
    }

    private static void SortByOrder(List<Component> components)
    {
        for (var i = 1; i < components.Count; i++)
        {
            if (ByOrder(components[i - 1], components[i]) <= 0)
                continue;

            components.Sort(ByOrder);
            return;
        }
    }

    private static List<Component> Rent() => Spare.Count > 0 ? Spare.Pop() : [];

    private static void Return(List<Component> list)
    {
        list.Clear();
        Spare.Push(list);
    }
}
