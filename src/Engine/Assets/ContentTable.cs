using System.Xml;
using System.Xml.Linq;

namespace Drovane.Engine;

/// <summary>One of the small tables in content/ that the engine itself reads, such as the sorting groups.</summary>
internal static class ContentTable
{
    /// <summary>The rows of a table; none if there is no such file.</summary>
    public static IEnumerable<XElement> Rows(string file)
    {
        var path = Path.Combine(AppContext.BaseDirectory, "content", file);
        return File.Exists(path) ? XDocument.Load(path, LoadOptions.SetLineInfo).Root!.Elements() : [];
    }

    public static InvalidDataException Fault(string file, XElement row, string what)
    {
        IXmlLineInfo line = row;
        return new($"{file}({line.LineNumber},{line.LinePosition}): {what}");
    }
}
