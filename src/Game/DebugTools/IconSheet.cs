namespace Drovane.DebugTools;

/// <summary>Shows all sprites that are put together as icons, a page after the other: large, and as small as they get.</summary>
public sealed class IconSheet : Component
{
    private const float Width = 32f;
    private const float Height = 18f;

    private readonly List<SceneObject> _shown = [];
    private IReadOnlyList<string> _ids = [];
    private float _left;
    private int _next;

    [Authored("The ids of the icons begin with one of these.")] public List<string> Folders { get; init; } = [];

    [Authored("Icons beside each other.")] public int Columns { get; init; } = 12;

    [Authored("Rows of a page.")] public int Rows { get; init; } = 7;

    [Authored("Width of the large and of the small ones, in pixels of a screen 1080 high.")]
    public Vector2 Sizes { get; init; } = new(96f, 40f);

    [Authored("How long a page stays.")] public float PageSeconds { get; init; } = 2f;

    protected override void OnStart() =>
        _ids = [.. Assets.All(nameof(Sprite)).Where(id => Folders.Exists(f => id.StartsWith(f, StringComparison.OrdinalIgnoreCase)))];

    protected override void OnUpdate(float seconds)
    {
        _left -= seconds;
        if (_left > 0f || _ids.Count == 0)
            return;

        _left = PageSeconds;
        foreach (var icon in _shown)
            icon.Destroy();
        _shown.Clear();
        for (var i = 0; i < Rows * Columns && _next < _ids.Count; i++)
            Show(_ids[_next++], i);
        _next %= _ids.Count;
    }

    private void Show(string id, int cell)
    {
        var (columnWidth, rowHeight) = (Width / Columns, Height / Rows);
        var middle = new Vector2(columnWidth * (cell % Columns + 0.5f) - Width / 2f, Height / 2f - rowHeight * (cell / Columns + 0.45f));
        var (large, small) = (Sizes.X / 60f, Sizes.Y / 60f);
        Add(id, middle - new Vector2(small / 2f, 0f)).Add(new Picture
            { Sprite = Assets.Get<Sprite>(id), Size = new(large), Sort = "Characters" });
        Add(id, middle + new Vector2(large / 2f + 0.05f, (large - small) / 2f)).Add(new Picture
            { Sprite = Assets.Get<Sprite>(id), Size = new(small), Sort = "Characters" });
        Add(id, middle - new Vector2(0f, large / 2f + 0.25f)).Add(new WorldText
            { Text = id[(id.LastIndexOf('/') + 1)..], Size = 0.26f, Sort = "Numbers" });
    }

    private SceneObject Add(string name, Vector2 place)
    {
        var o = new SceneObject(name, Object) { Position = place };
        _shown.Add(o);
        return o;
    }
}
