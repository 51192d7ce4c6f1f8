namespace Drovane.Services;

/// <summary>Whether the internet can be reached.</summary>
public partial interface IInternetReachability : IService
{
    /// <summary>The last look reached it, and nothing has gone wrong since.</summary>
    bool IsInternetConfirmed { get; }
}
