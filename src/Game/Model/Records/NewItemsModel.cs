namespace Drovane.Model.Records;

/// <summary>Items the player has not looked at yet, by kind: the marks on lists and tabs.</summary>
public sealed class NewItemsModel
{
    /// <summary>Part of the saved format; the marks of keys live in <see cref="NewKeysModel"/>.</summary>
    public Dictionary<string, int> HaveNewKeys { get; set; } = [];

    public Dictionary<string, List<string>?>? NewItemsList { get; set; }

    public void Add(string type, string itemId)
    {
        NewItemsList ??= [];
        if (ListOf(type) is not { } items)
            NewItemsList[type] = items = [];
        if (!items.Contains(itemId))
            items.Add(itemId);
    }

    public void Remove(string type, string itemId) => ListOf(type)?.Remove(itemId);

    public void Reset(string type) => ListOf(type)?.Clear();

    public bool HasNewItems(string type) => ListOf(type) is { Count: > 0 };

    public bool IsNewItem(string type, string itemId) => ListOf(type)?.Contains(itemId) ?? false;

    private List<string>? ListOf(string type) => NewItemsList?.GetValueOrDefault(type);
}
