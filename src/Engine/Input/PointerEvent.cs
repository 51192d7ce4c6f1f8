namespace Drovane.Engine;

internal enum PointerStep
{
    Down,
    Up,
    Enter,
    Exit,
    Click,
    DragBegin,
    Drag,
    DragEnd,
    Scroll,
}

/// <summary>What the pointer did. The same event is handed on from the topmost widget upwards.</summary>
public sealed class PointerEvent
{
    /// <summary>In canvas units, (0, 0) at the lower left.</summary>
    public Vector2 Position { get; set; }

    /// <summary>
    /// Movement since the last event; for scrolling, the turn of the wheel. None on entering: the object has come under a pointer that lies
    /// still.
    /// </summary>
    public Vector2 Delta { get; set; }

    /// <summary>The object on which the button went down.</summary>
    public SceneObject? Pressed { get; set; }

    /// <summary>The topmost object under the pointer.</summary>
    public SceneObject? Over { get; set; }

    internal PointerStep Step { get; set; }

    /// <summary>Somebody has dealt with it.</summary>
    public bool Used { get; set; }
}
