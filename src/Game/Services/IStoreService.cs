namespace Drovane.Services;

/// <summary>Sells things for real money. Offers wait until it is ready.</summary>
public partial interface IStoreService : IService;
