/*
 * Draws collider bounds and the boxes and words handed to Debug, with the figures of Perf in a
 * corner, while the canvas made by Toggle exists. Debug collects only while IsShown holds. Within
 * a step OnUpdate drops the old boxes, OnLateUpdate moves the words into labels and empties their
 * list, and Paint draws the boxes afterwards, below the labels.
 */
using System.Text;

namespace Drovane.Engine;

/// <summary>What a step costs, and every collider drawn over the room.</summary>
internal sealed class Overlay : Widget
{
    private const float SecondsBetweenFigures = 0.25f;
    private const float LineWidth = 2f;

    private static readonly Color SolidColor = new(0.3f, 1f, 0.4f, 0.9f);
    private static readonly Color AreaColor = new(1f, 0.9f, 0.2f, 0.7f);
    private static Canvas? _canvas;

    /// <summary>
    /// Grows to the largest number of words in one frame; labels not needed are hidden and used
    /// again.
    /// </summary>
    private readonly List<Label> _words = [];
    private readonly StringBuilder _text = new();
    private Label _figures = null!;
    private double _nextFigures;

    public static bool IsShown => _canvas.Exists();

    public static void Toggle()
    {
        if (_canvas.Exists())
        {
            _canvas.Object.Destroy();
            return;
        }

        var o = new SceneObject("Overlay");
        o.Keep();
        _canvas = o.Add(new Canvas { Order = int.MaxValue, TakesKeys = false });
        // Inset 0 spreads it over the whole canvas, and Touchable false keeps it from meeting the
        // pointer.
        new SceneObject("Colliders", o).Add(new Overlay { Inset = 0f, Touchable = false });
    }

    internal override void Paint(Painter painter, in Matrix3x2 place, in Tint tint)
    {
        for (var i = 0; i < 2 * Layers.Count; i++)
        {
            var bank = Physics.BankAt(i);
            for (var slot = 0; slot < bank.Count; slot++)
                Outline(painter, place, bank[slot].Bounds, bank.Solid ? SolidColor : AreaColor);
        }
        foreach (var (box, color) in Debug.Boxes)
            Outline(painter, place, box, color);
    }

    protected override void OnCreated() =>
        _figures = AddLabel(new Label { Left = 12f, Top = 12f, Size = 20f, Font = "Text", Outline = 3f, Align = Align.Left, Plain = true });

    protected override void OnLateUpdate(float seconds)
    {
        // Runs to the longer list: extra words get a new label, extra labels are hidden. With
        // three labels and one text, the last two vanish.
        for (var i = 0; i < Math.Max(Debug.Texts.Count, _words.Count); i++)
        {
            if (i == _words.Count)
                _words.Add(AddLabel(new Label { Size = 20f, Outline = 3f, Plain = true }));
            _words[i].Visible = i < Debug.Texts.Count;
            if (i < Debug.Texts.Count)
                (_words[i].Text, _words[i].Object.Position) = (Debug.Texts[i].Text, Canvas.FromWorld(Debug.Texts[i].At));
        }
        Debug.Texts.Clear();
        if (Time.Real < _nextFigures)
            return;

        _nextFigures = Time.Real + SecondsBetweenFigures;
        _figures.Text = Describe();
    }

    // The boxes of this frame are drawn before the next one begins.
    protected override void OnUpdate(float seconds) => Debug.Boxes.Clear();

    private Label AddLabel(Label label) => new SceneObject("Words", Object).Add(label);

    private string Describe()
    {
        _text.Clear();
        _text.Append($"step {Perf.StepMs:0.00} ms   {Perf.StepBytes} bytes   {Graphics.DrawCalls} draw calls\n");
        foreach (var phase in Enum.GetValues<Phase>())
            if (Perf.Ms(phase) >= 0.01d)
                _text.Append($"{phase} {Perf.Ms(phase):0.00}\n");
        _text.Append($"{Life.Updates.Count} updates   {Waits.Count} waits");
        return _text.ToString();
    }

    private static void Outline(Painter painter, in Matrix3x2 place, in Box box, Color color)
    {
        // Two opposite corners are enough for an upright box. The bars lie along the inside of its
        // edges, and their width is in canvas units, not those of the room.
        var (min, max) = (Canvas.FromWorld(box.Min), Canvas.FromWorld(box.Max));
        Bar(painter, place, new(min, new(max.X, min.Y + LineWidth)), color);
        Bar(painter, place, new(new(min.X, max.Y - LineWidth), max), color);
        Bar(painter, place, new(min, new(min.X + LineWidth, max.Y)), color);
        Bar(painter, place, new(new(max.X - LineWidth, min.Y), max), color);
    }

    /// <summary>
    /// The painter applies the matrix to a box that is already in canvas units, so the translation
    /// is taken off first: with 960, a point at 1000 becomes 40 and lands at 1000 again. This holds
    /// only while the matrix neither turns nor scales.
    /// </summary>
    private static void Bar(Painter painter, in Matrix3x2 place, in Box box, Color color) =>
        painter.Quad(Atlas.White, box.Moved(-place.Translation), place, color);
}
