namespace Drovane.Engine;

// Layout decides the place; whatever moves the object by hand only shifts it.
public partial class Widget
{
    private Canvas? _canvas;
    private int _treeSeen = -1;
    private Vector2 _place;
    private Vector2 _shift;
    private bool _isPlaced;
    private bool _staysPut;
    private Vector2? _keptSize;
    private Measured _lastMeasured;
    private Measured _measuredBefore;

    /// <summary>The canvas it stands on.</summary>
    public Canvas? Canvas
    {
        get
        {
            if (_treeSeen == Ui.TreeVersion)
                return _canvas;

            (_canvas, _treeSeen) = (null, Ui.TreeVersion);
            for (var o = Object; o is not null; o = o.Parent)
                if (o.Widget is Canvas canvas)
                    _canvas = canvas;
            return _canvas;
        }
    }

    /// <summary>How far it was moved by hand from its place in the layout.</summary>
    public Vector2 Shift
    {
        get => _shift;
        set => Object.LocalPosition += value - _shift;
    }

    /// <summary>The size its content asks for when that much width is free.</summary>
    public virtual Vector2 Measure(float width = float.PositiveInfinity)
    {
        var size = Vector2.Zero;
        foreach (var o in Object.ChildList)
            if (LaidOut(o) is { } child)
                size = Vector2.Max(size, child.Outer(width));
        return size;
    }

    /// <summary>Asks for a new layout before the next drawing.</summary>
    public void MarkLayout()
    {
        Ui.Changes++;
        if (Object is { IsTemplate: false } && Canvas is { } canvas)
            canvas.NeedsLayout = true;
    }

    /// <summary>Stores a value that the layout depends on.</summary>
    protected void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;

        field = value;
        MarkLayout();
    }

    /// <summary>Places the children once its own size is known.</summary>
    internal virtual void ArrangeChildren()
    {
        foreach (var o in Object.ChildList)
            if (LaidOut(o) is { } child)
                child.PlaceIn(Rect, Align.Middle);
    }

    /// <summary>Someone moved the object by hand: layouts keep that.</summary>
    internal void ShiftBy(Vector2 by)
    {
        if (_isPlaced)
            _shift += by;
        else
            _staysPut = true;
    }

    /// <summary>Finds its place now if no layout has yet, for those who move it from there.</summary>
    internal void Settle()
    {
        if (!_isPlaced)
            Ui.LayoutNow(this);
    }

    /// <summary>Its parent is another one: the next layout finds its place anew.</summary>
    internal void Uproot() => (_isPlaced, _keptSize) = (false, null);

    /// <summary>It looks the same below its new parent.</summary>
    internal void StayPut()
    {
        _staysPut = true;
        if (Rect.Width > 0f || Rect.Height > 0f)
            _keptSize = Rect.Size;
    }

    /// <summary>The widget of a child that takes part in the layout.</summary>
    internal static Widget? LaidOut(SceneObject o)
    {
        if (!o.Active || !o.IsAlive)
            return null;

        // A plain object that only groups others counts as the whole of its parent; figures and effects have no size.
        if (o.Widget is null && o.Get<Drawable>() is null)
            o.Add(new Widget { Inset = 0f });
        return o.Widget is { IsHidden: false } widget ? widget : null;
    }

    /// <summary>Takes no room and is not drawn, though its object is active.</summary>
    internal virtual bool IsHidden => false;

    /// <summary>Finds its size and place within an area given in the parent's units.</summary>
    /// <param name="fillX">Takes the whole width, whatever it says itself.</param>
    internal void PlaceIn(in Box area, Align align, bool fillX = false, bool fillY = false)
    {
        var min = area.Min + area.Size * AnchorMin;
        var room = area.Size * (AnchorMax - AnchorMin);
        var own = _keptSize ?? new(Width ?? float.NaN, Height ?? float.NaN);
        var hasWidth = !float.IsNaN(own.X);
        var hasHeight = !float.IsNaN(own.Y);
        var (left, right) = fillX ? (0f, 0f) : (Left ?? (hasWidth ? null : Inset), Right ?? (hasWidth ? null : Inset));
        var (top, bottom) = fillY ? (0f, 0f) : (Top ?? (hasHeight ? null : Inset), Bottom ?? (hasHeight ? null : Inset));
        var share = align.Share();

        if (!hasWidth && (left is null || right is null))
            own.X = Natural(room.X - (left ?? 0f) - (right ?? 0f)).X;
        var (width, x) = Span(room.X, left, right, own.X, share.X, X);
        if (!hasHeight && (top is null || bottom is null))
            own.Y = Natural(width).Y;
        var (height, y) = Span(room.Y, bottom, top, own.Y, share.Y, Y);
        if (Fits && Natural(width).Y is var needed && needed < height)
            (height, y) = (needed, y + height - needed);
        Arrange(new(width, height), min + new Vector2(x, y));
    }

    /// <summary>Takes a size and the place of its lower left corner in the parent's units, and lays out all below.</summary>
    internal void Arrange(Vector2 size, Vector2 corner)
    {
        MoveTo(corner + Pivot * Vector2.Max(size, Vector2.Zero));
        Stretch(size);
    }

    /// <summary>Takes a size around the place where it stands.</summary>
    internal void Stretch(Vector2 size)
    {
        size = Vector2.Max(size, Vector2.Zero);
        Rect = new(-Pivot * size, (Vector2.One - Pivot) * size);
        ArrangeChildren();
    }

    /// <summary>Gives it another place in the layout, counted from the parent's pivot.</summary>
    internal void MoveTo(Vector2 place)
    {
        if (_staysPut)
            _shift = Object.LocalPosition - place;
        _place = place;
        _isPlaced = true;
        _staysPut = false;
        Object.PlaceByLayout(_place + _shift);
    }

    internal Vector2 Place => _place;

    /// <summary>The same as <see cref="Measure"/>, remembered until something changes.</summary>
    internal Vector2 Natural(float width)
    {
        if (_lastMeasured.Holds(width))
            return _lastMeasured.Size;
        if (_measuredBefore.Holds(width))
            return _measuredBefore.Size;

        var size = Measure(width);
        _measuredBefore = _lastMeasured;
        _lastMeasured = new(Ui.Changes, width, size);
        return size;
    }

    /// <summary>The room it asks for within a parent that fits its content.</summary>
    internal Vector2 Outer(float width)
    {
        var inset = Inset ?? 0f;
        var sides = new Vector2((Left ?? (Width is null ? inset : 0f)) + (Right ?? (Width is null ? inset : 0f)),
            (Top ?? (Height is null ? inset : 0f)) + (Bottom ?? (Height is null ? inset : 0f)));
        var size = OwnSize(width - sides.X);
        var isFreeX = Left is null && Right is null && (Width is not null || Inset is null);
        var isFreeY = Top is null && Bottom is null && (Height is not null || Inset is null);
        return size + sides + new Vector2(isFreeX ? 2f * MathF.Abs(X) : 0f, isFreeY ? 2f * MathF.Abs(Y) : 0f);
    }

    /// <summary>Its given size, and for directions without one that of its content.</summary>
    internal Vector2 OwnSize(float width)
    {
        if (_keptSize is { } kept)
            return kept;
        if (Width is { } w && Height is { } h)
            return new(w, h);

        var natural = Natural(Width ?? width);
        return new(Width ?? natural.X, Height ?? natural.Y);
    }

    // Both edges: stretched. One: pinned. None: placed by the alignment and moved.
    private static (float Size, float Start) Span(float room, float? low, float? high, float size, float share, float moved) =>
        (low, high) switch
    {
        ({ } a, { } b) => (room - a - b, a),
        ({ } a, null) => (size, a),
        (null, { } b) => (size, room - b - size),
        _ => (size, (room - size) * share + moved),
    };

    private readonly record struct Measured(long Changes, float Width, Vector2 Size)
    {
        public bool Holds(float width) => Changes == Ui.Changes && Width == width;
    }
}
