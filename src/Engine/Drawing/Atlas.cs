using System.Buffers;

namespace Drovane.Engine;

/// <summary>A rectangle of pixels, counted from the upper left.</summary>
internal readonly record struct PixelArea(int X, int Y, int Width, int Height);

/// <summary>Baked pictures and letters side by side on a few textures. Works without a window too: then nothing is uploaded.</summary>
internal static class Atlas
{
    private const int BytesPerPixel = 4;
    private const int WhiteSize = 4;

    // While someone drags the edge of the window the pictures are only stretched.
    private const int FramesAfterResize = 15;

    // What was shown long ago is dropped with all else when so many pages were added.
    private const int MostAddedPages = 3;

    private static readonly List<Page> Pages = [];
    private static float _screenScale;
    private static int _framesAtScale;
    private static int _pagesAtFirst;

    /// <summary>One white pixel, for plain colours.</summary>
    public static Region White { get; private set; }

    /// <summary>Pixels of the screen for one canvas unit when the pictures were baked.</summary>
    public static float PixelsPerUnit { get; private set; } = Screen.PixelsPerUnit;

    /// <summary>Counts up when all regions became void, as after a resize: whoever keeps some asks anew.</summary>
    public static int Generation { get; private set; } = 1;

    /// <summary>Takes pixels in, red, green, blue and alpha with alpha multiplied in.</summary>
    public static Region Add(int width, int height, ReadOnlySpan<byte> pixels) => Add(width, height, pixels, new(0, 0, width, height));

    /// <summary>Takes a part of a picture in.</summary>
    /// <param name="extend">Repeats the outermost pixels beyond the edge, for pieces that are joined without a seam.</param>
    public static Region Add(int width, int height, ReadOnlySpan<byte> pixels, PixelArea part, bool extend = false)
    {
        if (!Graphics.IsOpen || part.Width == 0 || part.Height == 0)
            return default;

        // A border of one pixel keeps neighbours from shining through.
        var (w, h) = (part.Width + 2, part.Height + 2);
        var (page, x, y) = Place(w, h);
        var bordered = ArrayPool<byte>.Shared.Rent(w * h * BytesPerPixel);
        CopyWithBorder(pixels, width, height, part, bordered, extend);
        Graphics.Upload(page, x, y, w, h, bordered);
        ArrayPool<byte>.Shared.Return(bordered);
        var size = (float)Graphics.PageSize;
        return new(page, new Vector2(x + 1, y + 1) / size, new Vector2(x + 1 + part.Width, y + 1 + part.Height) / size);
    }

    /// <summary>
    /// Called before each picture. Begins anew when the screen has kept another size for a while, or when too much has gathered.
    /// </summary>
    public static void Follow()
    {
        _framesAtScale = _screenScale == Screen.PixelsPerUnit ? _framesAtScale + 1 : 0;
        _screenScale = Screen.PixelsPerUnit;
        if (_pagesAtFirst == 0)
            _pagesAtFirst = Pages.Count;
        if (Pages.Count > _pagesAtFirst + MostAddedPages || (PixelsPerUnit != _screenScale && _framesAtScale >= FramesAfterResize))
            Clear();
    }

    /// <summary>Makes all regions void.</summary>
    public static void Clear()
    {
        PixelsPerUnit = Screen.PixelsPerUnit;
        Pages.Clear();
        Graphics.DropPages();
        Prints.Forget();
        Generation++;
        _pagesAtFirst = 0;
        if (!Graphics.IsOpen)
            return;

        var white = Add(WhiteSize, WhiteSize, Enumerable.Repeat(byte.MaxValue, WhiteSize * WhiteSize * BytesPerPixel).ToArray());
        var middle = (white.UvMin + white.UvMax) / 2f;
        White = new(white.Page, middle, middle);
    }

    private static (int Page, int X, int Y) Place(int width, int height)
    {
        if (width > Graphics.PageSize || height > Graphics.PageSize)
            throw new ArgumentException($"{width} × {height} pixels are more than a page holds");

        for (var i = 0; i < Pages.Count; i++)
            if (Pages[i].Packer.TryPlace(width, height, out var x, out var y))
                return (Pages[i].Number, x, y);

        var page = new Page(Graphics.AddPage(), new Packer(Graphics.PageSize, Graphics.PageSize));
        Pages.Add(page);
        page.Packer.TryPlace(width, height, out var left, out var top);
        return (page.Number, left, top);
    }

    // The border shows what lies beside the part in its picture, and nothing beyond that.
    private static void CopyWithBorder(ReadOnlySpan<byte> from, int width, int height, PixelArea part, Span<byte> to, bool extend)
    {
        var stride = (part.Width + 2) * BytesPerPixel;
        var (left, right) = (Math.Max(part.X - 1, 0), Math.Min(part.X + part.Width + 1, width));
        for (var row = 0; row < part.Height + 2; row++)
        {
            var target = to.Slice(row * stride, stride);
            var y = part.Y + row - 1;
            target.Clear();
            if (!extend && (y < 0 || y >= height))
                continue;

            var source = from.Slice(Math.Clamp(y, 0, height - 1) * width * BytesPerPixel, width * BytesPerPixel);
            source[(left * BytesPerPixel)..(right * BytesPerPixel)].CopyTo(target[((left - part.X + 1) * BytesPerPixel)..]);
            if (extend && left == part.X)
                source.Slice(left * BytesPerPixel, BytesPerPixel).CopyTo(target);
            if (extend && right == part.X + part.Width)
                source.Slice((right - 1) * BytesPerPixel, BytesPerPixel).CopyTo(target[^BytesPerPixel..]);
        }
    }

    private sealed record Page(int Number, Packer Packer);
}
