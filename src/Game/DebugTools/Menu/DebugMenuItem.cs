using System.Globalization;
using System.Reflection;

namespace Drovane.DebugTools;

/// <summary>A folder or an entry of the debug menu.</summary>
public sealed class DebugMenuItem(string name, DebugMenuItem? parent)
{
    private readonly List<DebugMenuItem> _children = [];
    private MethodInfo? _method;
    private PropertyInfo? _property;
    private Action? _choice;
    private int _order;

    public string Name => name;

    public DebugMenuItem? Parent => parent;

    public DebugMenuAttribute Attribute { get; private set; } = new("");

    public string Path => parent?.Parent is null ? name : $"{parent.Path}/{name}";

    public string Label => _property is null ? name : $"{name}: {_property.GetValue(null)}";

    public bool IsFolder => IsGenerated || (_method is null && _property is null && _choice is null);

    public bool IsText => _method?.ReturnType == typeof(string);

    /// <summary>What has to be typed in.</summary>
    public IReadOnlyList<ParameterInfo> Parameters => _method?.GetParameters()[Attribute.Arguments.Length..] ?? [];

    private bool IsGenerated => _method?.ReturnType == typeof(IEnumerable<DebugChoice>);

    /// <summary>Of every marked member in these types. Where two have one path, the first keeps it.</summary>
    public static DebugMenuItem BuildTree(IEnumerable<Type> types)
    {
        var root = new DebugMenuItem("", null);
        foreach (var member in types.SelectMany(type => type
            .GetMembers(BindingFlags.Public | BindingFlags.Static | BindingFlags.DeclaredOnly)))
        {
            foreach (var attribute in member.GetCustomAttributes<DebugMenuAttribute>())
            {
                if (root.Place(attribute.Path, attribute) is { } item)
                    (item._method, item._property) = (member as MethodInfo, member as PropertyInfo);
            }
        }

        return root;
    }

    /// <summary>Choices are made afresh each time.</summary>
    public List<DebugMenuItem> ListChildren()
    {
        if (IsGenerated)
        {
            _children.Clear();
            foreach (var choice in (IEnumerable<DebugChoice>)Invoke([])!)
                Place(choice.Path, new("") { AutoClose = Attribute.AutoClose })?._choice = choice.Run;
        }

        return [.. _children.OrderBy(child => child._order).ThenBy(child => child.Name, NaturalOrder)];
    }

    public string ReadText() => (string?)Invoke([]) ?? "";

    /// <summary>What the entry does. Throws when an input doesn't fit its parameter.</summary>
    public Action Prepare(params IReadOnlyList<string> inputs)
    {
        if (_property is not null)
            return () => _property.SetValue(null, NextValue(_property.GetValue(null)));
        if (_choice is not null)
            return _choice;

        object[] typed = [.. Parameters.Select((parameter, i) => Read(inputs[i], parameter.ParameterType))];
        return () => (Invoke(typed) as Task)?.WrapErrors();
    }

    private static StringComparer NaturalOrder { get; } =
        StringComparer.Create(CultureInfo.InvariantCulture, CompareOptions.IgnoreCase | CompareOptions.NumericOrdering);

    private static object Read(string text, Type type) =>
        type.IsEnum ? Enum.Parse(type, text, ignoreCase: true) : Convert.ChangeType(text.Trim(), type, CultureInfo.InvariantCulture);

    private object? Invoke(object[] typed) =>
        _method!.Invoke(null, BindingFlags.DoNotWrapExceptions, null, [.. Attribute.Arguments, .. typed], null);

    private object NextValue(object? value) => value is bool isOn ? !isOn
        : Attribute.Arguments[(Array.IndexOf(Attribute.Arguments, value) + 1) % Attribute.Arguments.Length];

    /// <summary>Null when the path is taken.</summary>
    private DebugMenuItem? Place(string path, DebugMenuAttribute attribute)
    {
        var steps = path.Split('/', 2);
        var known = _children.Find(child => child.Name == steps[0]);
        var item = known ?? new DebugMenuItem(steps[0], this) { Attribute = attribute, _order = attribute.Order };
        if (known is null)
            _children.Add(item);
        item._order = Math.Min(item._order, attribute.Order);
        return steps is [_, var rest] ? item.Place(rest, attribute) : known is null ? item : null;
    }
}
