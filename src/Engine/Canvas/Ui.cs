namespace Drovane.Engine;

/// <summary>What all canvases share: layout, drawing, pointer and focus.</summary>
public static partial class Ui
{
    // A list may find while it is laid out that it needs more cells.
    private const int MostLayouts = 4;

    private static readonly List<Canvas> Canvases = [];
    private static readonly List<ItemList> Gaps = [];
    private static readonly Comparison<Canvas> ByOrder = static (a, b) =>
        a.Order != b.Order ? a.Order.CompareTo(b.Order) : a.Age.CompareTo(b.Age);
    private static Vector2 _laidOutFor;

    /// <summary>Counts up whenever objects below canvases come, go or move to another parent.</summary>
    internal static int TreeVersion { get; private set; }

    /// <summary>Counts up with everything that a layout may depend on.</summary>
    internal static long Changes { get; set; }

    /// <summary>Lets counters, bars and views that hold their value under this id go on, by one change each. Null releases all.</summary>
    public static void Release(string? id) => Bus.Raise(new Released(id));

    /// <summary>Lays the canvas of a widget out at once, for those who need to know now where things stand.</summary>
    public static void LayoutNow(Widget widget)
    {
        if (widget.Canvas is { } canvas)
            Layout(canvas);
    }

    internal static void Layout()
    {
        Scope.CatchUp();
        if (_laidOutFor != Screen.CanvasSize)
        {
            _laidOutFor = Screen.CanvasSize;
            foreach (var canvas in Canvases)
                canvas.MarkLayout();
        }
        for (var i = 0; i < Canvases.Count; i++)
            if (Canvases[i] is { NeedsLayout: true, Object.ActiveInScene: true, IsRoot: true } canvas)
                Layout(canvas);
    }

    /// <summary>A list found that it has no cells for something in view.</summary>
    internal static void LayoutAgain(ItemList list) => Gaps.Add(list);

    /// <summary>Draws all canvases over the whole screen, the lowest first.</summary>
    internal static void Draw(Painter painter)
    {
        SortCanvases();
        foreach (var canvas in Canvases)
            if (canvas is { InRoom: false, IsRoot: true, Object.ActiveInScene: true })
                CanvasDrawing.Draw(painter, canvas, Matrix3x2.Identity);
    }

    /// <summary>Draws the canvases that stand in the room, such as bars over heads.</summary>
    internal static void DrawInRoom(Painter painter, in View view)
    {
        foreach (var canvas in Canvases)
            if (canvas is { InRoom: true, IsRoot: true, Object.ActiveInScene: true })
                CanvasDrawing.Draw(painter, canvas, Matrix3x2.CreateScale(1f / View.UnitsPerCell, canvas.Position) * view.FromWorld);
    }

    /// <summary>An object came, went, or was switched on or off.</summary>
    internal static void TreeChanged(SceneObject o)
    {
        TreeVersion++;
        Changes++;
        if (o.IsTemplate)
            return;

        if (o.Widget is Canvas own && !Canvases.Contains(own))
            Canvases.Add(own);
        Canvas? root = null;
        for (var p = o; p is not null; p = p.Parent)
            root = p.Widget as Canvas ?? root;
        if (root is not null)
            root.NeedsLayout = true;
    }

    /// <summary>Forgets the canvases of a headless world.</summary>
    internal static void Reset()
    {
        Canvases.Clear();
        Fingers.Clear();
        Keys.Reset();
        Haste.Reset();
        (Selected, InputOn) = (null, true);
    }

    private static void Layout(Canvas canvas)
    {
        canvas.LayoutAll();
        for (var i = 1; i < MostLayouts && Gaps.Count > 0; i++)
        {
            // A new cell may itself ask where it stands, and so end up here again.
            while (Gaps.Count > 0)
            {
                var list = Gaps[^1];
                Gaps.RemoveAt(Gaps.Count - 1);
                list.FillGaps();
            }
            canvas.LayoutAll();
        }
        Gaps.Clear();
    }

    private static void SortCanvases()
    {
        Canvases.RemoveAll(static c => !c.IsAlive);
        for (var i = 1; i < Canvases.Count; i++)
        {
            if (ByOrder(Canvases[i - 1], Canvases[i]) <= 0)
                continue;

            Canvases.Sort(ByOrder);
            return;
        }
    }
}
