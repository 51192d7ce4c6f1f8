using Drovane.Model;
using Drovane.Model.Commands;
using Drovane.Model.Currencies;

namespace Drovane.Services;

/// <summary>Goods and payment in one command, so that no save holds the one without the other.</summary>
internal sealed class StorePurchaseCommand(StoreProduct product, string transactionId, IModelCommand grant) : IModelCommand
{
    public IModelCommand Grant => grant;

    public ModelCommandErrorType Execute()
    {
        if (!Cashier.CanAfford(CurrencyType.Hard, product.Gems, currencyExchangeAllowed: false))
            return ModelCommandErrorType.NotEnoughCurrency;

        // The goods go first: a grant that refuses has changed nothing, and there is nothing to pay back.
        var result = grant.Execute();
        if (result == ModelCommandErrorType.Ok)
            Cashier.Pay(CurrencyType.Hard, product.Gems, currencyExchangeAllowed: false, "buy_product", product.Id, transactionId);
        return result;
    }
}
