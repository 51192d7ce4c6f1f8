namespace Drovane.Services;

/// <summary>One network behind the <see cref="Mediation"/>.</summary>
public interface IAdAdapter
{
    string Name { get; }

    /// <summary>Calls back at the end of each ad: whether it was completed, its placement, and this adapter.</summary>
    void Initialize(IAdAdapterConfiguration config, IReadOnlyList<string> placements, Action<bool, string, IAdAdapter> onComplete);

    void ShowAd(string placement);

    bool IsAdAvailable(string placement);

    void EnableAdLoading(bool state);
}

/// <summary>Where adapters read their settings.</summary>
public interface IAdAdapterConfiguration
{
    string? GetAdAdapterConfiguration(string id);
}
