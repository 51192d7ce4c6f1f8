using System.Diagnostics.CodeAnalysis;

namespace Drovane.Engine;

/// <summary>One behaviour of a scene object. Override only the steps it needs: the others cost nothing.</summary>
public abstract class Component
{
    internal readonly ComponentType Type;
    internal long Age;
    internal bool WasCreated;
    internal bool IsOn;
    internal bool IsWaitingToStart;

    private bool _enabled = true;
    private List<Call>? _calls;
    private CancellationTokenSource? _lifetime;

    protected Component() => Type = ComponentType.Of(GetType());

    public SceneObject Object { get; internal set; } = null!;

    /// <summary>Its own switch. Writing it runs the enabled or disabled step at once.</summary>
    public bool Enabled
    {
        get => _enabled;
        set
        {
            if (_enabled == value)
                return;

            _enabled = value;
            if (WasCreated)
                Life.Follow(this);
        }
    }

    public bool IsAlive => Object is { IsAlive: true } && !IsRemoved;

    /// <summary>Enabled, active and started.</summary>
    public bool Running => IsOn && HasStarted;

    /// <summary>Cancelled when the component is destroyed.</summary>
    public CancellationToken Lifetime
    {
        get
        {
            _lifetime ??= new CancellationTokenSource();
            if (!IsAlive)
                _lifetime.Cancel();
            return _lifetime.Token;
        }
    }

    internal bool HasStarted { get; set; }
    internal bool IsRemoved { get; set; }

    // Steps, in the order in which they come.

    /// <summary>Once, at the first activation.</summary>
    protected virtual void OnCreated() { }

    protected virtual void OnEnabled() { }

    /// <summary>Once, before the first per-frame step.</summary>
    protected virtual void OnStart() { }

    protected virtual void OnPhysics(float seconds) { }

    protected virtual void OnUpdate(float seconds) { }

    protected virtual void OnLateUpdate(float seconds) { }

    protected virtual void OnDisabled() { }

    protected virtual void OnDestroyed() { }

    protected virtual void OnTouchBegin(Collider other) { }

    protected virtual void OnTouchStay(Collider other) { }

    protected virtual void OnTouchEnd(Collider other) { }

    protected virtual void OnPointerDown(PointerEvent e) { }

    protected virtual void OnPointerUp(PointerEvent e) { }

    protected virtual void OnPointerEnter(PointerEvent e) { }

    protected virtual void OnPointerExit(PointerEvent e) { }

    protected virtual void OnClick(PointerEvent e) { }

    protected virtual void OnDragBegin(PointerEvent e) { }

    protected virtual void OnDrag(PointerEvent e) { }

    protected virtual void OnDragEnd(PointerEvent e) { }

    protected virtual void OnScroll(PointerEvent e) { }

    protected virtual void OnSelected() { }

    protected virtual void OnDeselected(SceneObject? now) { }

    protected virtual void OnAppPause(bool paused) { }

    protected virtual void OnAppFocus(bool focused) { }

    protected virtual void OnAppQuit() { }

    // Shortcuts to the object.

    public Vector2 Position
    {
        get => Object.Position;
        set => Object.Position = value;
    }

    public float Rotation
    {
        get => Object.Rotation;
        set => Object.Rotation = value;
    }

    public T? Get<T>() where T : class => Object.Get<T>();

    public T Require<T>() where T : class => Object.Require<T>();

    public T? GetBelow<T>(bool inactive = false) where T : class => Object.GetBelow<T>(inactive);

    public T? GetAbove<T>() where T : class => Object.GetAbove<T>();

    /// <summary>Copies the whole object and returns this component's counterpart.</summary>
    public T Copy<T>(SceneObject? under = null, Vector2? at = null, float? turn = null) where T : Component =>
        Counterpart<T>(Object.Copy(under, at, turn));

    public T CopyInactive<T>(SceneObject? under = null, Vector2? at = null, float? turn = null) where T : Component =>
        Counterpart<T>(Object.CopyInactive(under, at, turn));

    private T Counterpart<T>(SceneObject copy) where T : Component => (T)copy.Components[Object.IndexOf(this)];

    // Time.

    /// <summary>Runs the steps up to their first wait, then on as the waits allow, until done or the object is switched off.</summary>
    public Routine Run(IEnumerator<Wait> steps) => Routine.Start(Object, this, steps);

    /// <summary>Ends the routines that this component started.</summary>
    public void StopRoutines() => Routine.StopAll(Object, this);

    /// <summary>Calls once after that much game time, also when switched off meanwhile.</summary>
    public void After(float seconds, Action action) => AddCall(new Call(this, action, seconds, 0f));

    public void Every(float seconds, Action action) => AddCall(new Call(this, action, seconds, seconds));

    public void CancelCalls()
    {
        if (_calls is null)
            return;

        foreach (var call in _calls)
            call.IsCancelled = true;
        _calls.Clear();
    }

    internal void Forget(Call call) => _calls?.Remove(call);

    private void AddCall(Call call)
    {
        if (!IsAlive)
            return;

        (_calls ??= []).Add(call);
        Waits.Add(call);
    }

    // The loop reaches the protected steps through these.

    internal void CallCreated() => OnCreated();
    internal void CallEnabled() => OnEnabled();
    internal void CallStart() => OnStart();
    internal void CallPhysics(float seconds) => OnPhysics(seconds);
    internal void CallUpdate(float seconds) => OnUpdate(seconds);
    internal void CallLateUpdate(float seconds) => OnLateUpdate(seconds);
    internal void CallDisabled() => OnDisabled();
    internal void CallTouchBegin(Collider other) => OnTouchBegin(other);
    internal void CallTouchStay(Collider other) => OnTouchStay(other);
    internal void CallTouchEnd(Collider other) => OnTouchEnd(other);
    internal void CallSelected() => OnSelected();
    internal void CallDeselected(SceneObject? now) => OnDeselected(now);
    internal void CallAppPause(bool paused) => OnAppPause(paused);
    internal void CallAppFocus(bool focused) => OnAppFocus(focused);
    internal void CallAppQuit() => OnAppQuit();

    internal void CallPointer(PointerStep step, PointerEvent e)
    {
        switch (step)
        {
            case PointerStep.Down: OnPointerDown(e); break;
            case PointerStep.Up: OnPointerUp(e); break;
            case PointerStep.Enter: OnPointerEnter(e); break;
            case PointerStep.Exit: OnPointerExit(e); break;
            case PointerStep.Click: OnClick(e); break;
            case PointerStep.DragBegin: OnDragBegin(e); break;
            case PointerStep.Drag: OnDrag(e); break;
            case PointerStep.DragEnd: OnDragEnd(e); break;
            case PointerStep.Scroll: OnScroll(e); break;
        }
    }

    internal void CallDestroyed()
    {
        CancelCalls();
        _lifetime?.Cancel();
        if (WasCreated)
            OnDestroyed();
    }
}

public static class ExistsExtensions
{
    /// <summary>False for null and for destroyed.</summary>
    public static bool Exists([NotNullWhen(true)] this SceneObject? o) => o is { IsAlive: true };

    public static bool Exists([NotNullWhen(true)] this Component? component) => component is { IsAlive: true };

    public static SceneObject? OrNull(this SceneObject? o) => o.Exists() ? o : null;

    public static T? OrNull<T>(this T? component) where T : Component => component.Exists() ? component : null;
}
