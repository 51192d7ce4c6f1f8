using System.Xml;

namespace Drovane.Engine;

internal readonly record struct MarkupAttribute(string Name, string Text, FilePlace Place);

/// <summary>An element as it is written, with its place.</summary>
internal sealed class MarkupElement
{
    /// <summary>The root of a file with several templates.</summary>
    public const string Gathering = "Templates";

    private static readonly XmlReaderSettings Settings = new()
    {
        IgnoreComments = true,
        IgnoreProcessingInstructions = true,
        IgnoreWhitespace = true,
        DtdProcessing = DtdProcessing.Prohibit,
    };

    private MarkupElement(string name, FilePlace place, MarkupAttribute[] attributes) =>
        (Name, Place, Attributes) = (name, place, attributes);

    public string Name { get; }

    public FilePlace Place { get; }

    public MarkupAttribute[] Attributes { get; }

    /// <summary>The class it is named after, once somebody has looked for it.</summary>
    public Type? Class { get; set; }

    public IReadOnlyList<MarkupElement> Children { get; private set; } = [];

    public static MarkupElement Read(AssetFile file)
    {
        try
        {
            using var stream = file.Open();
            using var xml = XmlReader.Create(stream, Settings);
            xml.MoveToContent();
            var at = (IXmlLineInfo)xml;
            return Read(xml, () => new(file.Id, at.LineNumber, at.LinePosition));
        }
        catch (XmlException error)
        {
            throw new FilePlace(file.Id, error.LineNumber, error.LinePosition).Error(error.Message);
        }
    }

    /// <summary>The names of the root and, when it only gathers templates, of what lies in it.</summary>
    public static (string Root, List<(string Element, string Name)>? Parts) ReadHead(AssetFile file)
    {
        try
        {
            using var stream = file.Open();
            using var xml = XmlReader.Create(stream, Settings);
            xml.MoveToContent();
            var root = xml.Name;
            if (root != Gathering)
                return (root, null);

            var parts = new List<(string, string)>();
            xml.Read();
            while (xml.NodeType == XmlNodeType.Element)
            {
                parts.Add((xml.Name, xml.GetAttribute("Name") ?? xml.Name));
                xml.Skip();
            }
            return (root, parts);
        }
        catch (XmlException)
        {
            // Whoever loads the file gets the error with its place.
            return ("", null);
        }
    }

    /// <summary>An element around others that were not read from a file. All of them stand at that place.</summary>
    public static MarkupElement Around(string elements, FilePlace place)
    {
        try
        {
            using var xml = XmlReader.Create(new StringReader($"<{Gathering}>{elements}</{Gathering}>"), Settings);
            xml.MoveToContent();
            return Read(xml, () => place);
        }
        catch (XmlException error)
        {
            throw place.Error(error.Message);
        }
    }

    /// <summary>The text of an attribute, or null.</summary>
    public string? this[string attribute] => Find(attribute)?.Text;

    public MarkupAttribute? Find(string name)
    {
        foreach (var attribute in Attributes)
            if (attribute.Name == name)
                return attribute;

        return null;
    }

    private static MarkupElement Read(XmlReader xml, Func<FilePlace> here)
    {
        var element = new MarkupElement(xml.Name, here(), xml.AttributeCount == 0 ? [] : new MarkupAttribute[xml.AttributeCount]);
        for (var i = 0; xml.MoveToNextAttribute(); i++)
            element.Attributes[i] = new(xml.Name, xml.Value, here());
        xml.MoveToElement();
        if (xml.IsEmptyElement)
            return element;

        var children = new List<MarkupElement>();
        while (xml.Read() && xml.NodeType != XmlNodeType.EndElement)
            children.Add(xml.NodeType == XmlNodeType.Element
                ? Read(xml, here)
                : throw here().Error($"{element.Name} holds elements, no text"));
        element.Children = children;
        return element;
    }
}
