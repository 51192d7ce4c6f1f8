namespace Drovane.Run.Combat;

/// <summary>Tints all drawings of a fighter, and gives them their own looks back.</summary>
internal sealed class FighterLooks
{
    private const float RimWidth = 4.5f;

    private readonly List<Drawable> _drawables = [];
    private readonly List<Color> _colors = [];
    private Color _flash;
    private Color _rim;
    private Figure? _figure;
    private float _alpha = 1f;

    /// <summary>Without its colours, like stone.</summary>
    public bool IsGrey
    {
        get;
        set
        {
            field = value;
            foreach (var drawable in _drawables)
                drawable.Grey = value;
        }
    }

    /// <summary>Takes all drawings that show now, in place of those before.</summary>
    public void Collect(SceneObject model)
    {
        _drawables.Clear();
        _colors.Clear();
        Rim(default);
        _figure = model.Get<Figure>() is { Outline.A: 0f } figure ? figure : null;
        model.GetAllBelow(_drawables);
        foreach (var drawable in _drawables)
            _colors.Add(drawable.Color);
    }

    /// <summary>A line of that colour around the figure. Heroes keep their own.</summary>
    public void Rim(Color color)
    {
        if (color == _rim || _figure is null)
            return;

        _rim = color;
        (_figure.Outline, _figure.OutlineWidth) = (color, RimWidth / MathF.Abs(_figure.Object.Parent?.LocalScale.Y ?? 1f));
    }

    /// <summary>Called every frame; touches the drawings only when something changed.</summary>
    public void Tint(Color flash, float alpha)
    {
        if (flash == _flash && alpha == _alpha)
            return;

        (_flash, _alpha) = (flash, alpha);
        for (var i = 0; i < _drawables.Count; i++)
        {
            _drawables[i].Flash = flash;
            _drawables[i].Color = _colors[i].Faded(alpha);
        }
    }
}
