namespace Drovane.Views;

/// <summary>
/// A heading and its items in a long grid. The list shows <see cref="Flatten"/>, with a pattern
/// <c>Model="CategoryModel" FullRow="true"</c> for the headings and one for each kind of item.
/// </summary>
public sealed class CategoryModel(string id, IEnumerable<object> items)
{
    public string Id { get; } = id;

    public IReadOnlyList<object> Items { get; } = [.. items];

    /// <summary>The heading then says that there is nothing.</summary>
    public bool NoItems => Items.Count == 0;

    public static List<object> Flatten(IEnumerable<CategoryModel> categories) =>
        [.. categories.SelectMany(category => category.Items.Prepend(category))];

    // A list made anew keeps its cells, and with them its place.
    public override bool Equals(object? obj) => obj is CategoryModel other && other.Id == Id && other.NoItems == NoItems;

    public override int GetHashCode() => Id.GetHashCode();
}
