/*
 * Turns the numbers of shapes into Skia paths and puts them on the given canvas in units of the
 * drawing; scaling is left to whoever set up the canvas. Shapes uses the colours of paint and
 * palette, Ink lays down one silhouette colour, and both take outlines from PathOf and line
 * settings from SetLine. Bounds measures the same outlines without a canvas, so that room can be
 * made before drawing.
 */
using SkiaSharp;

namespace Drovane.Engine;

/// <summary>Draws the shapes of an artwork on a Skia canvas: in their colours, or all in one as ink.</summary>
internal sealed class ArtPen(SKCanvas canvas, Palette? palette)
{
    public void Shapes(IReadOnlyList<ArtShape> shapes, float blur)
    {
        using var soft = blur > 0f ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur) : null;
        foreach (var shape in shapes)
        {
            using var path = PathOf(shape);
            using var paint = new SKPaint { IsAntialias = true, MaskFilter = soft };
            Fill(paint, shape.Paint, path);
            // For a tube, Fill has left the paint at its default, and drawing here would fill the
            // bow of the line with black.
            if (!shape.Paint.IsLine)
                canvas.DrawPath(path, paint);
            if (shape.Paint.Stroke is not { } stroke)
                continue;

            // The paint is used again for the stroke: a gradient left in it would win over the
            // colour set below.
            paint.Shader = null;
            SetLine(paint, shape.Paint, shape.Paint.StrokeWidth);
            paint.Color = Skia(stroke.In(palette), shape.Paint.Opacity);
            canvas.DrawPath(path, paint);
        }
    }

    /// <summary>All shapes in one colour, grown on every side.</summary>
    public void Ink(IReadOnlyList<ArtShape> shapes, float width, Color color, float blur = 0f)
    {
        using var soft = blur > 0f ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur) : null;
        using var paint = new SKPaint { IsAntialias = true, Color = Skia(color), MaskFilter = soft };
        foreach (var shape in shapes)
        {
            using var path = PathOf(shape);
            if (!shape.Paint.IsLine)
            {
                paint.Style = SKPaintStyle.Fill;
                canvas.DrawPath(path, paint);
            }
            // Apart from the filling: in one go, shapes drawn the other way round would come out hollow.
            SetLine(paint, shape.Paint, (shape.Paint.IsLine ? shape.Paint.StrokeWidth : 0f) + width * 2f);
            // Half of a stroke falls outside the outline, hence twice the width: ink of 6.8 gives
            // a filled shape a stroke of 13.6, and a tube of 10 becomes 23.6 wide. Skia draws
            // width 0 as a hairline, so that is left out.
            if (paint.StrokeWidth > 0f)
                canvas.DrawPath(path, paint);
        }
    }

    /// <summary>The rectangle around shapes, lines with their width.</summary>
    public static SKRect Bounds(IReadOnlyList<ArtShape> shapes)
    {
        // Empty stands for nothing found yet, and is the result for no shapes. A union with it
        // would drag the point 0,0 into the bounds.
        var bounds = SKRect.Empty;
        foreach (var shape in shapes)
        {
            using var path = PathOf(shape);
            var box = path.TightBounds;
            if (shape.Paint.Stroke is not null)
                box.Inflate(shape.Paint.StrokeWidth / 2f, shape.Paint.StrokeWidth / 2f);
            bounds = bounds.IsEmpty ? box : SKRect.Union(bounds, box);
        }
        return bounds;
    }

    public static SKPath PathOf(ArtShape shape)
    {
        // An ellipse has its centre, then both radii: 10 10 4 4 spans 6 to 14. A rect has corner,
        // size and corner radius; a polygon x and y by turns. The caller disposes of the path.
        var n = shape.Numbers;
        if (shape.Form == ArtForm.Path)
        {
            var parsed = SKPath.ParseSvgPathData(shape.Path) ?? throw new InvalidDataException($"'{shape.Path}' is no path");
            parsed.FillType = shape.Paint.EvenOdd ? SKPathFillType.EvenOdd : SKPathFillType.Winding;
            return parsed;
        }

        using var builder = new SKPathBuilder();
        switch (shape.Form)
        {
            case ArtForm.Ellipse:
                builder.AddOval(new SKRect(n[0] - n[2], n[1] - n[3], n[0] + n[2], n[1] + n[3]));
                break;
            case ArtForm.Rect:
                builder.AddRoundRect(new SKRoundRect(new SKRect(n[0], n[1], n[0] + n[2], n[1] + n[3]), n[4]));
                break;
            default:
                builder.AddPoly(Enumerable.Range(0, n.Length / 2).Select(i => new SKPoint(n[i * 2], n[i * 2 + 1])).ToArray(), true);
                break;
        }
        return builder.Detach();
    }

    public static SKColor Skia(Color color, float opacity = 1f) =>
        new((byte)(color.R * 255f + 0.5f), (byte)(color.G * 255f + 0.5f), (byte)(color.B * 255f + 0.5f),
            (byte)(color.A * opacity * 255f + 0.5f));

    private void Fill(SKPaint paint, ArtPaint how, SKPath path)
    {
        if (how.Gradient is { } gradient)
        {
            // Under a shader just the alpha of this colour counts: it fades the gradient on top of
            // the opacity of its stops.
            paint.Color = SKColors.White.WithAlpha((byte)(how.Opacity * 255f));
            paint.Shader = Shader(gradient, path.TightBounds);
            // Without it a wide sky falls into bands.
            paint.IsDither = true;
        }
        else if (how.Fill is { } fill)
            paint.Color = Skia(fill.In(palette), how.Opacity);
    }

    private SKShader Shader(ArtGradient gradient, SKRect box)
    {
        var colors = gradient.Stops.Select(s => Skia(s.Color.In(palette), s.Opacity)).ToArray();
        var offsets = gradient.Stops.Select(s => s.Offset).ToArray();
        // Gradient points are fractions of the box. In one 200 wide that starts at 50, x of 0.5
        // lands on 150. A radial gradient becomes an ellipse where the box is not square.
        var toBox = SKMatrix.CreateScaleTranslation(box.Width, box.Height, box.Left, box.Top);
        var from = new SKPoint(gradient.From.X, gradient.From.Y);
        return gradient.IsRadial
            ? SKShader.CreateRadialGradient(from, gradient.Radius, colors, offsets, SKShaderTileMode.Clamp, toBox)
            : SKShader.CreateLinearGradient(from, new(gradient.To.X, gradient.To.Y), colors, offsets, SKShaderTileMode.Clamp, toBox);
    }

    private static void SetLine(SKPaint paint, ArtPaint how, float width)
    {
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeWidth = width;
        paint.StrokeCap = how.RoundCaps ? SKStrokeCap.Round : SKStrokeCap.Butt;
        paint.StrokeJoin = SKStrokeJoin.Round;
    }
}
