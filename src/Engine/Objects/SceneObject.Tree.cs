namespace Drovane.Engine;

// Where the object hangs: its parent, children and scene.
public sealed partial class SceneObject
{
    public SceneObject? Parent { get; private set; }

    public IReadOnlyList<SceneObject> Children => ChildList;

    public SceneObject Root => Parent?.Root ?? this;

    /// <summary>Its place among its siblings; later ones are drawn on top.</summary>
    public int Index
    {
        get => Siblings?.IndexOf(this) ?? 0;
        set
        {
            if (Siblings is not { } siblings || !siblings.Remove(this))
                return;

            siblings.Insert(Math.Clamp(value, 0, siblings.Count), this);
            TreeChanged();
        }
    }

    private List<SceneObject>? Siblings => Parent?.ChildList ?? Scene?.RootList;

    public bool IsBelow(SceneObject other)
    {
        for (var o = Parent; o is not null; o = o.Parent)
            if (o == other)
                return true;

        return false;
    }

    /// <summary>The object at a path such as "Body/Mouth" below this one.</summary>
    public SceneObject? Child(string path)
    {
        var slash = path.IndexOf('/');
        var name = slash < 0 ? path : path[..slash];
        foreach (var child in ChildList)
            if (child.Name == name)
                return slash < 0 ? child : child.Child(path[(slash + 1)..]);

        return null;
    }

    /// <summary>Hangs the object below another, or in its scene's root. Its place in the world stays, or its local values do.</summary>
    public void SetParent(SceneObject? parent, bool keepPlace = true)
    {
        if (parent == Parent || !IsAlive || parent is { IsAlive: false })
            return;
        if (parent is not null && (parent == this || parent.IsBelow(this)))
            throw new InvalidOperationException($"{Path} cannot hang below itself");

        var (position, rotation, scale) = (Position, Rotation, Scale);
        var wasActive = ActiveInScene;
        var scene = parent?.Scene ?? Scene ?? Scenes.Active;
        Detach();
        Attach(parent, scene);
        Widget?.Uproot();
        if (keepPlace)
        {
            Position = position;
            Rotation = rotation;
            SetScale(scale);
            Widget?.StayPut();
        }

        if (IsTemplate)
            return;

        var isActive = _active && (parent?.ActiveInScene ?? true);
        if (isActive && !wasActive)
            Life.SwitchOn(this);
        else if (!isActive && wasActive)
            Life.SwitchOff(this);
    }

    internal void MoveTo(Scene scene)
    {
        if (Scene == scene)
            return;

        Detach();
        Attach(null, scene);
    }

    /// <summary>Puts a part of a tree that is being built in place, without any step.</summary>
    internal void AttachBuilt(SceneObject parent)
    {
        Parent = parent;
        parent.ChildList.Add(this);
    }

    private void Attach(SceneObject? parent, Scene? scene)
    {
        Parent = parent;
        if (parent is { IsTemplate: true })
            IsTemplate = true;
        else
            SetScene(scene);
        Siblings?.Add(this);
        MarkMoved();
        TreeChanged();
    }

    private void Detach()
    {
        Siblings?.Remove(this);
        TreeChanged();
        Parent = null;
    }

    private void SetScene(Scene? scene)
    {
        if (Scene == scene)
            return;

        Scene = scene;
        foreach (var child in ChildList)
            child.SetScene(scene);
    }

    // What holds from here down is handed on when the tree is read again.
    private static void Redraw<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;

        field = value;
        SceneTree.Version++;
    }

    // Drawing order and layout follow the tree.
    private void TreeChanged()
    {
        SceneTree.Version++;
        if (Widget is not null || Parent?.Widget is not null)
            Ui.TreeChanged(this);
    }
}
