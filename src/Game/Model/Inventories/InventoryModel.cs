namespace Drovane.Model.Inventories;

/// <summary>A list of owned things, found by id. An item that runs out stays in the list.</summary>
public class InventoryModel<T> where T : class, IInventoryItem, new()
{
    public List<T> Items { get; set; } = [];

    public T? Get(string? id)
    {
        foreach (var item in Items)
            if (item.Id == id)
                return item;
        return null;
    }

    public T GetOrCreate(string id)
    {
        if (Get(id) is { } known)
            return known;

        var item = new T { Id = id };
        Items.Add(item);
        return item;
    }

    public bool HasItem(string? id) => GetAmount(id) > 0;

    public int GetAmount(CurrencyType currencyType) => GetAmount(currencyType.ToString());

    public int GetAmount(string? id) => Get(id)?.Amount ?? 0;

    public T AddItem(string id, int amount, bool canOverflowSoftLimit)
    {
        var item = GetOrCreate(id);
        item.Add(amount, canOverflowSoftLimit);
        return item;
    }

    /// <summary>Adds an item that already has its amount and limits.</summary>
    public void InitItem(T item) => Items.Add(item);

    /// <summary>Takes what is there, up to the amount, and says how much that was. Reported only when an action is named.</summary>
    public int RemoveItemAmount(string id, int amount, string? action = null, string? actionDetail = null, string? actionDetail2 = null)
    {
        if (Get(id) is not { } item)
            return 0;
        if (action is not null)
            S.Analytics.Use().Currency(id, amount, action, actionDetail, actionDetail2).Send();
        return item.Remove(amount);
    }

    public void RemoveItem(string id) => Items.RemoveAll(item => item.Id == id);

    public void RemoveItemAt(int index) => Items.RemoveAt(index);

    public void RemoveAll() => Items.Clear();

    public void Print()
    {
        foreach (var item in Items)
            S.Log.Info($"{item.Id}: {item.Amount}");
    }
}
