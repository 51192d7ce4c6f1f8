namespace Drovane.Data;

/// <summary>Something the store sells. Passes and offers name it by its id.</summary>
public sealed class StoreProductData
{
    [ValidateUnique] public string Id { get; set; } = "";
    [ValidateNotEmpty] public int Gems { get; set; }
}
