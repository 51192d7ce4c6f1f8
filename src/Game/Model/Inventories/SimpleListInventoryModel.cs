/*
 * Uses the position in a list as the id, and reads ids past the end as 0.
 */
namespace Drovane.Model.Inventories;

/// <summary>Counts of things that are numbered from 0.</summary>
public sealed class SimpleListInventoryModel
{
    public List<int> Items { get; set; } = [];

    public void Add(int id, int amount)
    {
        // Fills the gap with zeros first: id 3 on an empty list makes four entries, 0 to 3.
        while (Items.Count <= id)
            Items.Add(0);
        Items[id] += amount;
    }

    public int GetAmount(int id) => id < Items.Count ? Items[id] : 0;

    public bool HasAny(int id, int amount) => GetAmount(id) >= amount;

    public void Remove(int id, int amount)
    {
        if (id < Items.Count)
            Items[id] = Math.Max(0, Items[id] - amount);
    }
}
