using Drovane.Model;
using Drovane.Model.Commands;

namespace Drovane.Services;

/// <summary>The reception: what stands in the table of products goes on the bill, in gems.</summary>
public sealed class StoreService : IStoreService
{
    public bool ServiceReady => true;

    public bool DestroyOnReload => true;

    public static void Register() => ServiceLocator.Register<IStoreService>(() => new StoreService());

    public StoreProduct? GetProduct(string? productId) => S.GameData.StoreProducts.Find(row => row.Id == productId) is { } row
        ? new StoreProduct(row.Id, row.Gems, nameof(CurrencyType.Hard), Texts.Get("Store.Price{Gems}", row.Gems))
        : null;

    public ModelCommandErrorType Purchase(string productId, Func<string, IModelCommand?> createGrant)
    {
        if (GetProduct(productId) is not { } product)
            return CommandHelpers.Refuse($"StoreService: there is no product '{productId}'");

        var transactionId = Guid.NewGuid().ToString("N");
        if (createGrant(transactionId) is not { } grant)
            return CommandHelpers.Refuse($"StoreService: nothing gives the product '{productId}'");

        return S.ModelCommandManager.Execute(new StorePurchaseCommand(product, transactionId, grant), isCritical: true);
    }
}
