using Drovane.Model.Commands;

namespace Drovane.Services;

/// <summary>Sells the products of the catalogue, for gems. Offers wait until it is ready.</summary>
public interface IStoreService : IService
{
    /// <summary>Null when the catalogue has no such product.</summary>
    StoreProduct? GetProduct(string? productId);

    /// <summary>Takes the price and runs the command that gives the goods. Both are saved together, or neither happens.</summary>
    /// <param name="productId">What is bought.</param>
    /// <param name="createGrant">Makes that command from the number of the payment.</param>
    ModelCommandErrorType Purchase(string productId, Func<string, IModelCommand?> createGrant);
}
