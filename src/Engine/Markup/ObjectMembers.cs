namespace Drovane.Engine;

/// <summary>What every object element may say about its object.</summary>
internal static class ObjectMembers
{
    private static readonly Dictionary<string, Member> Known = new[]
    {
        Make("Name", nameof(SceneObject.Name)),
        Make("Tag", nameof(SceneObject.Tag)),
        Make("Layer", nameof(SceneObject.Layer)),
        Make("Active", nameof(SceneObject.Active)),
        Make("At", nameof(SceneObject.LocalPosition)),
        Make("Turn", nameof(SceneObject.LocalRotation)),
        Make("Scale", nameof(SceneObject.LocalScale)),
        Make("Depth", nameof(SceneObject.Depth)),
        Make("Palette", nameof(SceneObject.Palette)),
    }.ToDictionary(m => m.Name);

    public static IReadOnlyCollection<Member> All => Known.Values;

    public static Member? Find(string name) => Known.GetValueOrDefault(name);

    /// <summary>Layers are written by name, and one number scales both ways.</summary>
    public static string Plain(MarkupAttribute attribute) => attribute switch
    {
        { Name: "Layer", Text: var name } => Layers.Find(name) is >= 0 and var layer
            ? layer.ToString(System.Globalization.CultureInfo.InvariantCulture)
            : throw attribute.Place.Error($"no layer is named '{name}'" + Guess.For(name, Enumerable.Range(0, Layers.Count).Select(Layers.Name))),
        { Name: "Scale", Text: var scale } when !scale.Contains(' ') => $"{scale} {scale}",
        _ => attribute.Text,
    };

    private static Member Make(string name, string property) => Member.Of(typeof(SceneObject).GetProperty(property)!, name);
}
