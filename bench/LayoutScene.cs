namespace Drovane.Bench;

/// <summary>Lays out a screen of nine hundred widgets after something on it has grown.</summary>
internal sealed class LayoutScene() : BenchScene("layout")
{
    private const int Rows = 60;
    private const int Cells = 14;

    private readonly Box[] _boxes = new Box[Rows * (Cells + 1)];
    private Headless? _world;
    private Widget? _screen;

    protected override void SetUp()
    {
        _world = new Headless();
        _screen = new SceneObject("Canvas").Add(new Canvas());
        var column = new SceneObject("Column", _screen.Object).Add(new Column { Inset = 0f, Space = 2f });
        for (var i = 0; i < Rows; i++)
        {
            var row = new SceneObject("Row", column.Object).Add(new Row { Height = 16f, Space = 4f });
            for (var j = 0; j < Cells; j++)
                new SceneObject("Cell", row.Object).Add(new Widget { Grow = 1f });
        }
    }

    protected override void Round()
    {
        _screen!.MarkLayout();
        Ui.LayoutNow(_screen);
    }

    protected override void BareRound()
    {
        for (var i = 0; i < _boxes.Length; i++)
        {
            var (row, cell) = (i / (Cells + 1), i % (Cells + 1));
            _boxes[i] = Box.Around(new(cell * 130f, row * 18f), new(126f, 16f));
        }
    }

    protected override void TakeDown() => _world!.Dispose();
}
