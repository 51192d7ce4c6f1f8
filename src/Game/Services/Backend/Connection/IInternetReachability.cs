namespace Drovane.Services;

/// <summary>Whether the internet can be reached.</summary>
public interface IInternetReachability : IService
{
    /// <summary>The last look reached it, and nothing has gone wrong since.</summary>
    bool IsInternetConfirmed { get; }

    /// <summary>Looks again. Done when it knows, or after that many seconds.</summary>
    Task UpdateReachabilityAsync(bool retryOnFail, int timeoutSeconds) => Task.CompletedTask;
}
