/*
 * Builds an Artwork from an SVG document in one pass, with a reader made for that one drawing.
 * Swatches and gradients go into two tables first, then the children of the root become parts and
 * shapes that look their paints up there. Values pass through a few small helpers: Text, Number
 * and Numbers give null for a missing attribute, so that callers choose between a default and an
 * error. Wrong words the errors found here, with id, line and column.
 */
using System.Globalization;
using System.Xml;
using System.Xml.Linq;

namespace Drovane.Engine;

/// <summary>Reads the few kinds of SVG elements that our drawings are made of. Anything else is an error with its line.</summary>
internal sealed class ArtReader
{
    /// <summary>
    /// Both directions are about 1 long, since the baker multiplies them by a depth to get the
    /// shift of shade and light. Negative y points up, so this light comes from the upper right.
    /// </summary>
    private static readonly Vector2 FigureLight = new(0.42f, -0.91f);
    private static readonly Vector2 IconLight = new(-0.5f, -0.86f);
    private const float IconInk = 1.5f;

    private readonly string _id;
    /// <summary>
    /// Keyed by class name without the dot, case counting. A later rule of the same name replaces
    /// the earlier one as a whole.
    /// </summary>
    private readonly Dictionary<string, ArtPaint> _classes = [];
    private readonly Dictionary<string, ArtGradient> _gradients = [];

    private ArtReader(string id) => _id = id;

    public static Artwork Read(string id, Stream stream)
    {
        try
        {
            // Without SetLineInfo the elements would not know their lines, and Wrong would report
            // 0,0.
            return new ArtReader(id).Read(XDocument.Load(stream, LoadOptions.SetLineInfo).Root!);
        }
        catch (XmlException error)
        {
            // Broken XML is reported as the same exception type and in the same form as the errors
            // from Wrong, so callers need to catch one kind.
            throw new InvalidDataException($"{id}({error.LineNumber},{error.LinePosition}): {error.Message}", error);
        }
    }

    private Artwork Read(XElement root)
    {
        var view = Numbers(root, "viewBox", 4) ?? throw Wrong(root, "a drawing needs a viewBox");
        var isIcon = Text(root, "data-finish") switch
        {
            null or "figure" => false,
            "icon" => true,
            var other => throw Wrong(root, $"no finish is named '{other}'; there are figure and icon"),
        };
        // The order matters: stops of gradients look up swatches, and shapes look up both. A
        // swatch can't name a gradient, as none is known yet while styles are read. Names are
        // compared without their namespace.
        foreach (var style in root.Elements().Where(e => e.Name.LocalName == "style"))
            ReadStyle(style);
        foreach (var gradient in root.Elements().Where(e => e.Name.LocalName == "defs").Elements())
            _gradients[Text(gradient, "id") ?? throw Wrong(gradient, "a gradient needs an id")] = ReadGradient(gradient);

        // The viewBox '0 0 100 80' gives corner 0,0 and size 100,80. An icon with data-ink 2 ends
        // at 3, as the factor for icons comes on top.
        var art = new Artwork
        {
            Id = _id,
            Corner = new(view[0], view[1]),
            Size = new(view[2], view[3]),
            Slice = Numbers(root, "data-slice", 4) is [var left, var top, var right, var bottom]
                ? new Slice(left, top, right, bottom)
                : null,
            Ink = (Number(root, "data-ink") ?? 1f) * (isIcon ? IconInk : 1f),
            Light = isIcon ? IconLight : FigureLight,
            Fineness = Number(root, "data-fineness") ?? 1f,
            Tiles = ReadTiles(root),
        };
        ReadParts(root, art);
        return art;
    }

    /// <summary>
    /// Growth attributes are looked at just when data-tiles is there. Fractions of columns and rows
    /// are cut off by the cast.
    /// </summary>
    private TileSheet? ReadTiles(XElement root) => Numbers(root, "data-tiles", 2) is [var columns, var rows]
        ? new((int)columns, (int)rows) { Above = Growth(root, "data-above"), Below = Growth(root, "data-below"),
            Inside = Growth(root, "data-inside") }
        : null;

    private TileGrowth? Growth(XElement root, string name) => Text(root, name)?.Split(' ') switch
    {
        null => null,
        [var sprite, var share] => new(sprite, ReadNumber(share, root)),
        _ => throw Wrong(root, $"{name} names a drawing and its share of the tiles, such as 'Tuft 0.4'"),
    };

    private void ReadParts(XElement root, Artwork art)
    {
        var blur = Number(root, "data-blur") ?? 0f;
        // The open run of loose shapes. A group ends it, so that shapes after the group get a part
        // of their own and stay in front of it: rect, circle, g, path makes three parts. Styles
        // and defs don't interrupt a run.
        ArtPart? loose = null;
        foreach (var element in root.Elements())
        {
            switch (element.Name.LocalName)
            {
                case "style" or "defs":
                    break;
                case "g":
                    art.Parts.Add(ReadPart(element, blur));
                    loose = null;
                    break;
                default:
                    if (loose is null)
                        art.Parts.Add(loose = new ArtPart { Name = "", IsPlain = true, Blur = blur });
                    loose.Shapes.Add(ReadShape(element));
                    break;
            }
        }
    }

    private ArtPart ReadPart(XElement group, float blur)
    {
        // Paint attributes on the group itself are not read, so shapes inherit none, unlike in
        // SVG. Here data-ink is a switch that nothing but '0' turns off, while on the root it is a
        // factor. A blur on the root holds for groups without their own.
        var part = new ArtPart
        {
            Name = Text(group, "id") ?? throw Wrong(group, "a part needs an id"),
            Parent = Text(group, "data-parent"),
            Pivot = Numbers(group, "data-pivot", 2) is [var x, var y] ? new Vector2(x, y) : null,
            Muzzle = Numbers(group, "data-muzzle", 2) is [var a, var b] ? new Vector2(a, b) : null,
            Shade = Number(group, "data-shade") ?? 1f,
            HasInnerInk = Text(group, "data-ink") != "0",
            IsPlain = Text(group, "data-plain") == "1",
            Blur = Number(group, "data-blur") ?? blur,
        };
        foreach (var element in group.Elements())
        {
            if (element.Name.LocalName != "g")
                part.Shapes.Add(ReadShape(element));
            else if (Text(element, "class") == "top")
                (part.Top.Count == 0 ? part.Top : part.OtherTop).AddRange(element.Elements().Select(ReadShape));
            else
                throw Wrong(element, "inside a part only a group of class 'top' may stand");
        }
        return part;
    }

    private ArtShape ReadShape(XElement element)
    {
        // The order of the numbers below is what ArtPen.PathOf relies on. A circle is stored as an
        // ellipse with its radius given twice.
        var paint = ReadPaint(element);
        return element.Name.LocalName switch
        {
            "path" => new(ArtForm.Path, Text(element, "d") ?? throw Wrong(element, "a path needs its commands in 'd'"), [], paint),
            "circle" => new(ArtForm.Ellipse, "", [Need(element, "cx"), Need(element, "cy"), Need(element, "r"), Need(element, "r")], paint),
            "ellipse" => new(ArtForm.Ellipse, "", [Need(element, "cx"), Need(element, "cy"), Need(element, "rx"), Need(element, "ry")],
                paint),
            "rect" => new(ArtForm.Rect, "",
                [Number(element, "x") ?? 0f, Number(element, "y") ?? 0f, Need(element, "width"), Need(element, "height"),
                    Number(element, "rx") ?? 0f], paint),
            "polygon" => new(ArtForm.Polygon, "", Numbers(element, "points") ?? throw Wrong(element, "a polygon needs points"), paint),
            var other => throw Wrong(element, $"drawings know no element '{other}'"),
        };
    }

    private ArtPaint ReadPaint(XElement element)
    {
        var paint = new ArtPaint();
        if (Text(element, "class") is { } name && !_classes.TryGetValue(name, out paint))
            throw Wrong(element, $"there is no swatch '{name}'");

        // Attributes are applied after the class and win over it, whereas in CSS the class would
        // win. A fill written here carries no swatch name, so palettes can't replace it.
        foreach (var attribute in element.Attributes())
            paint = With(paint, attribute.Name.LocalName, attribute.Value, null, element);
        return paint;
    }

    private void ReadStyle(XElement style)
    {
        // Takes rules such as .skin{fill:#f0c0a0;stroke:none}. Trimming also removes a line break
        // after the last semicolon, which would otherwise count as a declaration without a colon.
        foreach (var rule in style.Value.Split('}', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        {
            var brace = rule.IndexOf('{');
            // The brace must leave room for a dot and at least one more character; a missing brace
            // gives -1 and fails here too.
            if (brace < 2 || rule[0] != '.')
                throw Wrong(style, $"'{rule}' is no swatch; write .name{{fill:#rrggbb}}");

            var name = rule[1..brace].Trim();
            var paint = new ArtPaint();
            foreach (var declaration in rule[(brace + 1)..].Split(';', StringSplitOptions.RemoveEmptyEntries))
            {
                var colon = declaration.IndexOf(':');
                if (colon < 0)
                    throw Wrong(style, $"swatch '{name}': '{declaration}' has no value");
                paint = With(paint, declaration[..colon].Trim(), declaration[(colon + 1)..].Trim(), name, style);
            }
            _classes[name] = paint;
        }
    }

    /// <summary>
    /// Returns a changed copy, so a paint kept in the table of swatches stays as it was. Fill and
    /// gradient replace each other, and 'none' clears both, which is what makes a shape a line.
    /// Unknown properties must pass silently, because ReadPaint also sends attributes such as cx
    /// and d through here.
    /// </summary>
    private ArtPaint With(ArtPaint paint, string property, string value, string? swatch, XElement at) => property switch
    {
        "fill" when value == "none" => paint with { Fill = null, Gradient = null },
        "fill" when value.StartsWith("url(#", StringComparison.Ordinal) => paint with { Fill = null, Gradient = Gradient(value, at) },
        "fill" => paint with { Fill = ReadColor(value, swatch, at), Gradient = null },
        "stroke" => paint with { Stroke = value == "none" ? null : ReadColor(value, swatch, at) },
        "stroke-width" => paint with { StrokeWidth = ReadNumber(value, at) },
        "stroke-linecap" => paint with { RoundCaps = value == "round" },
        "fill-rule" => paint with { EvenOdd = value == "evenodd" },
        "opacity" => paint with { Opacity = ReadNumber(value, at) },
        _ => paint,
    };

    /// <summary>
    /// Cuts off the five characters 'url(#' and the closing bracket: 'url(#sky)' looks up 'sky'.
    /// </summary>
    private ArtGradient Gradient(string reference, XElement at) =>
        _gradients.TryGetValue(reference[5..].TrimEnd(')'), out var gradient)
            ? gradient
            : throw Wrong(at, $"there is no gradient {reference}");

    private ArtGradient ReadGradient(XElement element)
    {
        // Positions are plain fractions of the shape's box; '50%' is refused as no number. Without
        // any, a linear gradient runs from the left edge to the right, a radial one from the
        // middle with half the box as radius.
        var stops = element.Elements().Select(ReadStop).ToList();
        return element.Name.LocalName switch
        {
            "linearGradient" => new(false, new(Number(element, "x1") ?? 0f, Number(element, "y1") ?? 0f),
                new(Number(element, "x2") ?? 1f, Number(element, "y2") ?? 0f), 0f, stops),
            "radialGradient" => new(true, new(Number(element, "cx") ?? 0.5f, Number(element, "cy") ?? 0.5f), default,
                Number(element, "r") ?? 0.5f, stops),
            var other => throw Wrong(element, $"drawings know no '{other}'; there are linearGradient and radialGradient"),
        };
    }

    private ArtStop ReadStop(XElement stop)
    {
        // A stop with a class takes the whole colour of that swatch, name included, so palettes
        // reach into gradients. A swatch without a plain fill counts as missing.
        var color = Text(stop, "class") is { } name
            ? _classes.TryGetValue(name, out var paint) && paint.Fill is { } fill ? fill : throw Wrong(stop, $"there is no swatch '{name}'")
            : ReadColor(Text(stop, "stop-color") ?? "#000", null, stop);
        return new(Number(stop, "offset") ?? 0f, color, Number(stop, "stop-opacity") ?? 1f);
    }

    private ArtColor ReadColor(string value, string? swatch, XElement at) =>
        Color.TryParse(value, out var color) ? new(swatch, color) : throw Wrong(at, $"'{value}' is no colour; write #rrggbb");

    private float Need(XElement element, string name) =>
        Number(element, name) ?? throw Wrong(element, $"a {element.Name.LocalName} needs '{name}'");

    private float? Number(XElement element, string name) => Text(element, name) is { } text ? ReadNumber(text, element) : null;

    private float[]? Numbers(XElement element, string name, int count = 0)
    {
        if (Text(element, name) is not { } text)
            return null;

        // '10,5 20,5' gives four numbers. With count 0 any amount is accepted; a wrong amount is
        // an error, while a missing attribute gave null above.
        var numbers = text.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries).Select(t => ReadNumber(t, element)).ToArray();
        return count == 0 || numbers.Length == count ? numbers : throw Wrong(element, $"{name} needs {count} numbers");
    }

    /// <summary>
    /// The invariant culture keeps the point as decimal sign on machines set to other languages.
    /// Units such as '12px' are refused.
    /// </summary>
    private float ReadNumber(string text, XElement at) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number)
            ? number
            : throw Wrong(at, $"'{text}' is no number");

    private static string? Text(XElement element, string name) => (string?)element.Attribute(name);

    /// <summary>
    /// Returns the exception instead of throwing it, so that it can stand behind ?? and in switch
    /// arms.
    /// </summary>
    private InvalidDataException Wrong(XElement at, string what)
    {
        IXmlLineInfo line = at;
        return new($"{_id}({line.LineNumber},{line.LinePosition}): {what}");
    }
}
