namespace Drovane.Services;

/// <summary>A store's own rating window. Without one that is registered, the game's page is opened.</summary>
public interface IStoreReview : IService
{
    /// <summary>Prepares the window. False if it can't be had.</summary>
    Task<bool> RequestReviewInfoAsync();

    void Launch();
}
