/*
 * Lays out a grid of posed figures and replaces it page by page. OnStart collects the matching
 * drawings once, and OnUpdate counts down, destroys the old page and fills the next. ShowFigure
 * works out a cell's place and scales, and Pose builds one still figure for each pose and notes it
 * in _shown for the next clearing.
 */
using System.Globalization;

namespace Drovane.DebugTools;

/// <summary>
/// Shows all figures of some folders side by side in chosen poses, a page after the other, to see whether they fit each other.
/// </summary>
public sealed class FigureSheet : Component
{
    private const float Width = 32f;
    private const float Height = 18f;
    private const float Margin = 0.3f;
    private const float PlayHeight = 2f;

    private readonly List<SceneObject> _shown = [];
    private IReadOnlyList<string> _ids = [];
    /// <summary>
    /// Starts at 0, so the first page appears with the first update.
    /// </summary>
    private float _left;
    private int _next;

    [Authored("The ids of the drawings begin with one of these.")] public List<string> Folders { get; init; } = [];

    [Authored("The poses: a clip and the moment within it, such as \"Run 0.2\".")] public List<string> Poses { get; init; } = [];

    [Authored("The first wears the first of these, and so on, round and round.")] public List<Sprite> Worn { get; init; } = [];

    [Authored("How many figures a page shows, one below the other.")] public int Rows { get; init; } = 5;

    [Authored("How many of the poses are as large as the row, instead of as large as in play.")] public int LargePoses { get; init; } = 1;

    [Authored("Figures beside each other in a row.")] public int Columns { get; init; } = 1;

    [Authored("How long a page stays.")] public float PageSeconds { get; init; } = 1f;

    protected override void OnStart() =>
        _ids = [.. Assets.All(nameof(Sprite)).Where(id => Folders.Exists(f => id.StartsWith(f, StringComparison.OrdinalIgnoreCase))
            && IsFigure(id))];

    protected override void OnUpdate(float seconds)
    {
        _left -= seconds;
        // Without figures there is nothing to show, and the remainder taken below would divide by
        // zero.
        if (_left > 0f || _ids.Count == 0)
            return;

        _left = PageSeconds;
        foreach (var figure in _shown)
            figure.Destroy();
        _shown.Clear();
        for (var i = 0; i < Rows * Columns && _next < _ids.Count; i++)
            ShowFigure(_ids[_next++], i);
        // After the last figure the count starts again at 0. With 12 figures and 5 to a page, the
        // pages hold 5, 5 and 2.
        _next %= _ids.Count;
    }

    // Their folders also hold what they throw.
    private static bool IsFigure(string id) => Assets.Get<Sprite>(id)?.Part("torso") is not null;

    private void ShowFigure(string id, int cell)
    {
        var art = Assets.Get<Sprite>(id)!;
        var (rowHeight, columnWidth) = (Height / Rows, Width / Columns);
        // Converts the drawing's size to world units: 240 becomes 2.
        var own = art.Size / 120f;
        // Fills the row less three margins, up to a scale of 3.2. With 5 rows, 2.7 units remain,
        // so a figure 2 high is scaled by 1.35.
        var large = MathF.Min((rowHeight - Margin * 3f) / own.Y, 3.2f);
        // Only shrinks: a figure 4 high gets 0.5, and one of 2 or less keeps its size.
        var played = MathF.Min(1f, PlayHeight / own.Y);
        var x = columnWidth * (cell % Columns) - Width / 2f + Margin;
        var y = Height / 2f - rowHeight * (cell / Columns + 1) + Margin;
        var worn = Worn.Count > 0 ? Worn[cell % Worn.Count] : null;
        for (var i = 0; i < Poses.Count; i++)
        {
            var scale = i < LargePoses ? large : played;
            // Narrow figures count as 1.5 wide before scaling, which keeps their poses apart.
            var width = MathF.Max(own.X, 1.5f) * scale + Margin * (i < LargePoses ? 3f : 1f);
            Pose(art, worn, Poses[i], new(x + width / 2f, y), scale);
            x += width;
        }
    }

    private void Pose(Sprite art, Sprite? worn, string pose, Vector2 place, float scale)
    {
        // "Run 0.2" gives the clip Run at 0.2, and a pose without a space starts at 0. The decimal
        // sign is a point whatever the system's culture.
        var (clip, time) = pose.Split(' ', 2) is [var name, var at] ? (name, float.Parse(at, CultureInfo.InvariantCulture)) : (pose, 0f);
        // Stays inactive until both components are on it, and the pose is sampled only after it is
        // switched on.
        var o = new SceneObject(pose, Object, active: false) { Position = place, LocalScale = new(scale) };
        o.Add(new Figure { Art = art, Worn = worn, Sort = "Characters" });
        var player = o.Add(new ClipPlayer { Clips = [Assets.Get<Clip>("Figures/Clips/" + clip)!], Auto = false });
        o.Active = true;
        player.Sample(clip, time);
        _shown.Add(o);
    }
}
