/*
 * Paints the boxes around one square of ground into a baked picture. `Bake` first lets `FindCells`
 * split the boxes into cells that know their open sides, then paints from back to front: shadow,
 * ink silhouette, hanging growth, tiles with their darkness, growth on top. The passes share
 * `_cells` and `_canvas`, and the cells are never cleared, so an instance serves one bake. World
 * heights count upwards, but the canvas counts downwards with `Cell` units for each world unit.
 */
using SkiaSharp;

namespace Drovane.Engine;

/// <summary>Draws a piece of ground: tiles with ink around all of them together, growth, and darkness inside.</summary>
internal sealed class GroundBaker(GroundArt art, Box area, IReadOnlyList<Box> blocks, PrintKey key)
{
    private const float Cell = View.UnitsPerCell;
    private const float Ink = 3.2f;
    private const float ShadowDrop = 14f;
    private const float ShadowAlpha = 0.22f;
    private const float DarkFrom = 20f;
    private const float DarkBlur = 36f;
    private const int PatternShift = 60;

    private static readonly Color Deep = Color.FromHex(0x241f3e);

    private readonly List<GroundCell> _cells = [];
    private SKCanvas _canvas = null!;

    public BakedPixels Bake()
    {
        FindCells();
        var (width, height) = ((int)MathF.Round(area.Width * Cell * key.Detail), (int)MathF.Round(area.Height * Cell * key.Detail));
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        _canvas = surface.Canvas;
        // The scale comes from the rounded pixel size, so the area fills the picture exactly. The
        // shift then puts its upper left corner at 0, 0: with Top at 8, that corner is drawn at -8
        // * Cell and moved by 8 * Cell.
        _canvas.Scale(width / (area.Width * Cell), height / (area.Height * Cell));
        _canvas.Translate(-area.Left * Cell, area.Top * Cell);
        DrawShadow();
        DrawSilhouette(Color.Ink);
        DrawBelow((pen, growth) => pen.Shapes(growth.Shapes, 0f));
        DrawTiles();
        DrawAbove((pen, growth) => pen.Shapes(growth.Shapes, 0f));
        return Baker.Finish(surface, key, area, joins: true);
    }

    private void FindCells()
    {
        foreach (var block in blocks)
        {
            // Columns stretch to fill the width, while rows are one unit high from the top and the
            // last is cut off: 2.4 by 2.5 gives 2 columns of 1.2 and 3 rows, the last 0.5 high.
            // The 0.01 keeps rounding noise from adding a sliver of a row.
            var (columns, rows) = (Math.Max(1, (int)MathF.Round(block.Width)), Math.Max(1, (int)MathF.Ceiling(block.Height - 0.01f)));
            var width = block.Width / columns;
            for (var row = 0; row < rows; row++)
                for (var column = 0; column < columns; column++)
                {
                    var cell = new Box(block.Left + column * width, MathF.Max(block.Bottom, block.Top - row - 1f),
                        block.Left + (column + 1) * width, block.Top - row);
                    // Cells outside the area still count if their growth, ink or shadow may reach
                    // into it.
                    if (cell.Grown(3f).Meets(area))
                        _cells.Add(CellAt(cell));
                }
        }
    }

    private GroundCell CellAt(Box cell)
    {
        // Each side is probed a quarter unit beyond the middle of its edge, so blocks need not
        // touch exactly to count as joined.
        var (middle, step) = (cell.Center, cell.Size / 2f + new Vector2(0.25f));
        // The sides go left, up, right, down, and true means open. The last two numbers come from
        // the place in the world, not in the piece, so neighbouring pieces that share a cell get
        // the same ones.
        return new(new(cell.Left * Cell, -cell.Top * Cell, cell.Right * Cell, -cell.Bottom * Cell),
            !IsGround(middle - new Vector2(step.X, 0f)), !IsGround(middle + new Vector2(0f, step.Y)),
            !IsGround(middle + new Vector2(step.X, 0f)), !IsGround(middle - new Vector2(0f, step.Y)),
            (int)MathF.Floor(middle.X) + art.Pattern * PatternShift, (int)MathF.Floor(middle.Y));
    }

    private bool IsGround(Vector2 p)
    {
        foreach (var block in blocks)
            if (block.Holds(p))
                return true;

        return false;
    }

    private void DrawShadow()
    {
        using var faint = new SKPaint { Color = SKColors.White.WithAlpha((byte)(ShadowAlpha * 255f)) };
        // The silhouette is painted opaque into a layer that is faded as a whole, so overlapping
        // shapes don't add up to darker spots.
        _canvas.SaveLayer(faint);
        _canvas.Translate(0f, ShadowDrop);
        DrawSilhouette(key.Palette is { } palette && palette.Find("deep", out var other) ? other : Deep);
        _canvas.Restore();
    }

    private void DrawSilhouette(Color color)
    {
        DrawBelow((pen, growth) => pen.Ink(growth.Shapes, Ink, color));
        DrawAbove((pen, growth) => pen.Ink(growth.Shapes, Ink, color));
        var outline = art.Sheet.Parts.SelectMany(p => p.Shapes).Where(ReachesOut).ToList();
        var pen = new ArtPen(_canvas, key.Palette);
        // The clip is opened by one unit more than the ink is wide, so that the line isn't cut off
        // at open sides.
        foreach (var cell in _cells)
            if (!cell.IsInner)
                EachTile(cell, Ink + 1f, () => pen.Ink(outline, Ink, color));
    }

    // Bricks and boards inside the first shape add nothing to its outline.
    private bool ReachesOut(ArtShape shape)
    {
        // Works on bounds. A shape is left out only if it stays at least one unit inside the first
        // one: with a first shape from 0 to 60, one from 2 to 58 is dropped, one from 0 to 30
        // stays.
        var first = art.Sheet.Parts[0].Shapes[0];
        var (outer, inner) = (ArtPen.Bounds([first]), ArtPen.Bounds([shape]));
        inner.Inflate(1f, 1f);
        return shape == first || !outer.Contains(inner);
    }

    private void DrawTiles()
    {
        // A layer of its own, so that the darkness stays on the tiles.
        _canvas.SaveLayer();
        var pen = new ArtPen(_canvas, key.Palette);
        foreach (var cell in _cells)
            EachTile(cell, 0f, () => DrawSheet(pen, art.Sheet));
        if (art is { Inside: { } inside, Tiles.Inside: { } share })
            foreach (var cell in _cells)
                if (cell.IsInner && cell.Chance(21) < share.Share)
                    DrawBit(pen, inside, cell);
        if (art.Tiles.Rows > 1)
            Darken();
        _canvas.Restore();
    }

    private static void DrawSheet(ArtPen pen, Artwork sheet)
    {
        foreach (var part in sheet.Parts)
            pen.Shapes(part.Shapes, 0f);
    }

    private void DrawBit(ArtPen pen, Artwork bits, GroundCell cell)
    {
        // The pieces are squares as wide as the drawing is high: 180 by 60 holds 3, and a chance
        // of 0.5 picks index 1, which shifts the row left by 60. The clip hides the others.
        var count = (int)(bits.Size.X / bits.Size.Y);
        _canvas.Save();
        _canvas.ClipRect(cell.Area);
        _canvas.Translate(cell.Area.Left - (int)(cell.Chance(22) * count) * bits.Size.Y, cell.Area.Top);
        DrawSheet(pen, bits);
        _canvas.Restore();
    }

    // Deep ground darkens as one soft shape, wherever its blocks may meet; a thin ledge towards its lower edge.
    private void Darken()
    {
        var dark = ArtPen.Skia(key.Palette is { } palette && palette.Find("deep", out var other) ? other : Deep);
        using var deep = new SKPathBuilder();
        foreach (var cell in _cells)
        {
            var middle = new Vector2(cell.Area.MidX, -cell.Area.MidY) / Cell;
            // With rows one unit high, darkness starts at the third: its middle lies 2.5 below the
            // surface, so 2 higher is still ground, while for the second row that point is in the
            // air.
            if (!cell.Up && IsGround(middle + new Vector2(0f, 2f)))
                deep.AddRect(cell.Area);
            else if (cell is { Up: true, Down: true })
                DarkenLedge(cell.Area, dark);
        }
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, DarkBlur);
        // All deep cells are one path, so the blur leaves no seams between them. `SrcATop` keeps
        // the alpha of the layer, so nothing is painted where there is no tile.
        using var paint = new SKPaint { Color = dark.WithAlpha(158), MaskFilter = blur, BlendMode = SKBlendMode.SrcATop };
        using var shape = deep.Detach();
        _canvas.DrawPath(shape, paint);
    }

    private void DarkenLedge(SKRect cell, SKColor dark)
    {
        // Clear down to `DarkFrom` below the top, since the gradient is clamped, then darker
        // towards the lower edge.
        using var shader = SKShader.CreateLinearGradient(new(0f, cell.Top + DarkFrom), new(0f, cell.Bottom),
            [dark.WithAlpha(0), dark.WithAlpha(76)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader, BlendMode = SKBlendMode.SrcATop };
        _canvas.DrawRect(cell, paint);
    }

    private void EachTile(GroundCell cell, float beyond, Action draw)
    {
        foreach (var (column, row, at, seen) in cell.Tiles(art.Tiles))
        {
            _canvas.Save();
            // Left, top and right widen only where the tile touches an open side of its cell, the
            // bottom wherever the cell is open below. Ink thus stays out of joined neighbours.
            _canvas.ClipRect(new(
                seen.Left - (cell.Left && seen.Left == cell.Area.Left ? beyond : 0f),
                    seen.Top - (cell.Up && seen.Top == cell.Area.Top ? beyond : 0f),
                seen.Right + (cell.Right && seen.Right == cell.Area.Right ? beyond : 0f), seen.Bottom + (cell.Down ? beyond : 0f)));
            // Moves the whole sheet so that the wanted tile lands at `at`: column 2 wanted at 5 *
            // Cell shifts it by 3 * Cell, and the clip cuts off the rest.
            _canvas.Translate(at.X - column * Cell, at.Y - row * Cell);
            draw();
            _canvas.Restore();
        }
    }

    private void DrawAbove(Action<ArtPen, ArtPart> draw)
    {
        if (art is not { Above: { } above, Tiles.Above: { } growth })
            return;

        // Ink and filling are painted in separate passes through here, so they only line up if
        // `Chance` gives a cell the same value for the same number. The foot of the growth ends 8
        // units below the top edge, whatever its height.
        foreach (var cell in _cells)
            if (cell.Up && cell.Chance(9) < growth.Share)
                Grow(above, cell.Area.Left + (cell.Left || cell.Right ? 8f : cell.Chance(4) * 24f),
                    cell.Area.Top + 8f - above.Size.Y * 0.8f, 0.8f, draw);
    }

    private void DrawBelow(Action<ArtPen, ArtPart> draw)
    {
        if (art is not { Below: { } below, Tiles.Below: { } growth })
            return;

        // Starts 14 units above the lower edge, which the tiles cover later. A chance of 0.5 gives
        // a scale of 0.65.
        foreach (var cell in _cells)
            if (cell.Down && cell.Chance(31) < growth.Share)
                Grow(below, cell.Area.Left + 4f, cell.Area.Bottom - 14f, 0.45f + cell.Chance(33) * 0.4f, draw);
    }

    private void Grow(Artwork growth, float x, float y, float scale, Action<ArtPen, ArtPart> draw)
    {
        _canvas.Save();
        // Moving comes before scaling, so that x and y stay in canvas units and the growth shrinks
        // towards its upper left corner.
        _canvas.Translate(x, y);
        _canvas.Scale(scale);
        foreach (var part in growth.Parts)
            draw(new ArtPen(_canvas, key.Palette), part);
        _canvas.Restore();
    }
}
