namespace Drovane.Engine;

/// <summary>One thing that clips move.</summary>
internal abstract class Bone(string name)
{
    private Sprite? _ownSprite;
    private Sprite? _shown;

    public string Name { get; } = name;

    protected abstract Sprite? Sprite { get; set; }

    public abstract void Apply(in Pose pose);

    public abstract void Tint(Color color);

    public abstract void Switch(bool on);

    public virtual void MakeFace(bool other) { }

    public void Show(Sprite sprite)
    {
        if (_shown == sprite)
            return;

        if (_shown is null)
            _ownSprite = Sprite;
        Sprite = _shown = sprite;
    }

    /// <summary>Takes a sprite back, unless someone else has changed it meanwhile.</summary>
    public void ShowOwn()
    {
        if (_shown is not null && Sprite == _shown)
            Sprite = _ownSprite;
        _shown = null;
    }
}

internal sealed class PartBone(string name, FigurePart part) : Bone(name)
{
    protected override Sprite? Sprite
    {
        get => part.Sprite;
        set => part.Sprite = value;
    }

    public override void Apply(in Pose pose)
    {
        part.Rotation = pose.Turn;
        part.Offset = new(pose.X, pose.Y);
        part.Scale = new(1f + pose.ScaleX, 1f + pose.ScaleY);
        part.Alpha = 1f + pose.Alpha;
    }

    // Parts take the colour of their figure.
    public override void Tint(Color color) { }

    public override void Switch(bool on) => part.Visible = on;

    public override void MakeFace(bool other) => part.MakesOtherFace = other;
}

/// <summary>Moves an object along with whatever else moves it.</summary>
internal sealed class ObjectBone(string name, SceneObject o) : Bone(name)
{
    private readonly IFaded? _faded = o.Get<IFaded>();
    private readonly ITinted? _tinted = o.Get<ITinted>();
    private readonly IPictured? _pictured = o.Get<IPictured>();
    private Pose _applied;

    // What was written last, to tell by how much others have moved the object since.
    private Vector2 _place = o.LocalPosition;
    private Vector2 _ownPlace = o.LocalPosition;
    private float _angle = o.LocalRotation;
    private float _ownAngle = o.LocalRotation;
    private Vector2 _ownScale;
    private float _ownAlpha;

    protected override Sprite? Sprite
    {
        get => _pictured?.Sprite;
        set
        {
            if (_pictured is not null)
                _pictured.Sprite = value;
        }
    }

    private float Alpha
    {
        get => _faded?.Alpha ?? _tinted?.Color.A ?? 1f;
        set
        {
            if (_faded is not null)
                _faded.Alpha = value;
            else if (_tinted is not null)
                _tinted.Color = _tinted.Color.WithAlpha(value);
        }
    }

    public override void Apply(in Pose pose)
    {
        if (pose.X != _applied.X || pose.Y != _applied.Y)
        {
            o.Widget?.Settle();
            _ownPlace += o.LocalPosition - _place;
            o.LocalPosition = _place = _ownPlace + new Vector2(pose.X, pose.Y);
        }
        if (pose.Turn != _applied.Turn)
        {
            _ownAngle += o.LocalRotation - _angle;
            o.LocalRotation = _angle = _ownAngle + pose.Turn;
        }
        if (pose.ScaleX != _applied.ScaleX || pose.ScaleY != _applied.ScaleY)
        {
            if (_applied is { ScaleX: 0f, ScaleY: 0f })
                _ownScale = o.LocalScale;
            o.LocalScale = _ownScale * new Vector2(1f + pose.ScaleX, 1f + pose.ScaleY);
        }
        if (pose.Alpha != _applied.Alpha)
        {
            if (_applied.Alpha == 0f)
                _ownAlpha = Alpha;
            Alpha = _ownAlpha * (1f + pose.Alpha);
        }
        _applied = pose;
    }

    public override void Tint(Color color)
    {
        if (_tinted is not null)
            _tinted.Color = color;
    }

    public override void Switch(bool on) => o.Active = on;
}
