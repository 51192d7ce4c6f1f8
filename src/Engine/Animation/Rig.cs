namespace Drovane.Engine;

/// <summary>Offsets of one part from its rest: all zero leaves it as it is.</summary>
internal struct Pose
{
    public float Turn, X, Y, ScaleX, ScaleY, Alpha;

    public void Add(in Pose other, float weight)
    {
        Turn += other.Turn * weight;
        X += other.X * weight;
        Y += other.Y * weight;
        ScaleX += other.ScaleX * weight;
        ScaleY += other.ScaleY * weight;
        Alpha += other.Alpha * weight;
    }
}

/// <summary>Everything that the clips of one object can move: the parts of its figure, and the objects below it.</summary>
internal sealed class Rig(SceneObject owner)
{
    private readonly List<Bone> _bones = [];
    private readonly Figure? _figure = owner.Get<Figure>();
    private readonly Sprite? _art = owner.Get<Figure>()?.Art;

    public int Count => _bones.Count;

    /// <summary>The figure has been given another drawing, so its parts are others.</summary>
    public bool IsStale => _figure?.Art != _art;

    public Bone this[int index] => _bones[index];

    /// <summary>The number of a part, or −1 if nothing here has that name: not every figure has a tail.</summary>
    public int Find(string name)
    {
        for (var i = 0; i < _bones.Count; i++)
            if (_bones[i].Name == name)
                return i;

        Bone? bone = _figure?.Part(name) is { } part ? new PartBone(name, part)
            : (name.Length == 0 ? owner : FindBelow(owner, name)) is { } o ? new ObjectBone(name, o)
            : null;
        if (bone is null)
            return -1;

        _bones.Add(bone);
        return _bones.Count - 1;
    }

    public void Apply(ReadOnlySpan<Pose> poses)
    {
        for (var i = 0; i < poses.Length; i++)
            _bones[i].Apply(poses[i]);
    }

    private static SceneObject? FindBelow(SceneObject o, string name)
    {
        foreach (var child in o.ChildList)
            if (child.Name == name)
                return child;
        foreach (var child in o.ChildList)
            if (FindBelow(child, name) is { } found)
                return found;

        return null;
    }
}
