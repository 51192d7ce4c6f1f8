/*
 * Places thin panels over a bar at shares of its width. TotalSegments gives equal parts and Init
 * gives uneven ones; both end in Divide, so the later call replaces the lines of the earlier.
 * Divider panels are made when first needed and then reused.
 */
namespace Drovane.Views;

/// <summary>Cuts the bar it stands on into parts by thin lines.</summary>
public sealed class SegmentedProgressBar : Component
{
    private const float LineWidth = 3f;

    private readonly List<Panel> _dividers = [];
    /// <summary>
    /// TotalSegments may be set before creation; the lines then wait for OnCreated.
    /// </summary>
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
    public void Init(IReadOnlyList<float> cumulativeThresholds) =>
        Divide([.. cumulativeThresholds.SkipLast(1).Select(share => 1f - share)]);

    protected override void OnCreated()
    {
        _isReady = true;
        if (TotalSegments > 0)
            DivideEvenly();
    }

    /// <summary>
    /// 4 parts need 3 lines, at 0.25, 0.5 and 0.75. With 0 or 1 there are none, and existing lines
    /// are hidden.
    /// </summary>
    private void DivideEvenly() => Divide([.. Enumerable.Range(1, Math.Max(0, TotalSegments - 1)).Select(i => i / (float)TotalSegments)]);

    private void Divide(float[] places)
    {
        while (_dividers.Count < places.Length)
            _dividers.Add(new SceneObject("Divider", Object).Add(
                new Panel { Look = Line, Color = Color.Ink, Width = LineWidth, Top = 0f, Bottom = 0f, Touchable = false }));
        for (var i = 0; i < _dividers.Count; i++)
        {
            // Surplus lines are hidden, not removed, so a later, finer division can use them
            // again.
            _dividers[i].Visible = i < places.Length;
            if (i < places.Length)
                (_dividers[i].AnchorMin, _dividers[i].AnchorMax) = (new(places[i], 0f), new(places[i], 1f));
        }
    }
}
