using Newtonsoft.Json;

namespace Drovane.Model.LiveOps;

/// <summary>Offers that appear now and then because they fit what the player owns.</summary>
public sealed partial class RareOffersModel
{
    [JsonProperty(ItemConverterType = typeof(RareOfferConverter))]
    public Dictionary<string, IRareOfferModel> Models { get; set; } = [];

    /// <summary>When each offer last had its chance to appear.</summary>
    public Dictionary<string, long> RareOfferTime { get; set; } = [];

    private sealed class RareOfferConverter() : KnownTypesConverter<IRareOfferModel>(typeof(RareOfferFuseModel));
}

/// <summary>One kind of rare offer.</summary>
public partial interface IRareOfferModel
{
    /// <summary>The shop item that runs the offer; null while there is none.</summary>
    string? CurrentShopItemId { get; }
}

/// <summary>Offers the piece of equipment that completes a set for fusing.</summary>
public sealed partial class RareOfferFuseModel : IRareOfferModel
{
    public string? EquipmentId { get; set; }

    public string? CurrentShopItemId { get; set; }
}
