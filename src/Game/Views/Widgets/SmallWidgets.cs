namespace Drovane.Views;

/// <summary>Gives way a little while it is pressed. For what has no look that sinks, such as icons.</summary>
public sealed class PressedButton : Component
{
    [Authored("What shrinks. Left out: itself.")] public SceneObject? Target { get; init; }
    [Authored("Its size while it is pressed.")] public float PressScalePercent { get; init; } = 90f;
    [Authored("How long it takes.")] public float Seconds { get; init; } = 0.1f;

    private Vector2? _size;

    protected override void OnPointerDown(PointerEvent e)
    {
        if (Get<Button>() is not { Can: false })
            ScaleTo(PressScalePercent / 100f);
    }

    protected override void OnPointerUp(PointerEvent e) => ScaleTo(1f);

    private void ScaleTo(float share)
    {
        var target = Target ?? Object;
        _size ??= target.LocalScale;
        Tween.Scale(target, _size.Value * share, Seconds);
    }
}

/// <summary>On a toggle: shows some objects while it is on, and others while it is off.</summary>
public sealed class ToggleSetActive : Component
{
    [Authored("Seen while it is on.")] public List<SceneObject> ShowObjectsWhenOn { get; init; } = [];
    [Authored("Seen while it is off.")] public List<SceneObject> HideObjectsWhenOn { get; init; } = [];

    protected override void OnEnabled()
    {
        var toggle = Require<Toggle>();
        toggle.Changed += Show;
        Show(toggle.On);
    }

    protected override void OnDisabled() => Require<Toggle>().Changed -= Show;

    private void Show(bool on)
    {
        foreach (var o in ShowObjectsWhenOn)
            o.Active = on;
        foreach (var o in HideObjectsWhenOn)
            o.Active = !on;
    }
}

/// <summary>Shows a number as a row of pictures below it, such as stars. Beyond their count they begin again in the highest form.</summary>
public sealed class StarRow : Component
{
    private readonly List<Image> _images = [];

    [Authored("How many are reached.")]
    public int Value
    {
        get;
        set
        {
            field = value;
            Show();
        }
    }

    [Authored("One not reached.", Required = true)] public Sprite? Empty { get; init; }
    [Authored("One reached.", Required = true)] public Sprite? Filled { get; init; }
    [Authored("One reached a second time.")] public Sprite? SuperFilled { get; init; }

    protected override void OnEnabled() => Show();

    private void Show()
    {
        if (Object is not { IsTemplate: false })
            return;

        if (_images.Count == 0)
            Object.GetAllBelow(_images, inactive: true);
        for (var i = 0; i < _images.Count; i++)
            _images[i].Sprite = i < Value - _images.Count && SuperFilled is not null ? SuperFilled : i < Value ? Filled : Empty;
    }
}

/// <summary>Cuts the bar it stands on into parts by thin lines.</summary>
public sealed class SegmentedProgressBar : Component
{
    private const float LineWidth = 3f;

    private readonly List<Panel> _dividers = [];
    private bool _isReady;

    [Authored("Parts of equal length.")]
    public int TotalSegments
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            if (_isReady)
                DivideEvenly();
        }
    }

    [Authored("How the lines look.")] public Look? Line { get; init; }

    /// <summary>Parts that end at these shares of the whole, counted from the right.</summary>
    public void Init(IReadOnlyList<float> cumulativeThresholds) => Divide([.. cumulativeThresholds.SkipLast(1).Select(share => 1f - share)]);

    protected override void OnCreated()
    {
        _isReady = true;
        if (TotalSegments > 0)
            DivideEvenly();
    }

    private void DivideEvenly() => Divide([.. Enumerable.Range(1, Math.Max(0, TotalSegments - 1)).Select(i => i / (float)TotalSegments)]);

    private void Divide(float[] places)
    {
        while (_dividers.Count < places.Length)
            _dividers.Add(new SceneObject("Divider", Object).Add(new Panel { Look = Line, Color = Color.Ink, Width = LineWidth, Top = 0f, Bottom = 0f, Touchable = false }));
        for (var i = 0; i < _dividers.Count; i++)
        {
            _dividers[i].Visible = i < places.Length;
            if (i < places.Length)
                (_dividers[i].AnchorMin, _dividers[i].AnchorMax) = (new(places[i], 0f), new(places[i], 1f));
        }
    }
}

/// <summary>On the root of a popup: a click beside everything closes it.</summary>
public sealed class CloseViewOnClick : Component
{
    protected override void OnClick(PointerEvent e)
    {
        if (e.Over == Object)
            Get<IViewBase>()?.Close();
    }
}
