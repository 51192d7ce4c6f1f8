using System.Collections.Concurrent;

namespace Drovane.Services;

/// <summary>Holds back the loading of ads while it is switched off.</summary>
public abstract class AdapterBase
{
    private readonly ConcurrentQueue<string> _placementQueue = [];

    public bool IsLoadingEnabled
    {
        get;
        set
        {
            field = value;
            while (value && _placementQueue.TryDequeue(out var placement))
                LoadAd(placement);
        }
    }

    public void TryLoadAd(string placement)
    {
        if (IsLoadingEnabled)
            LoadAd(placement);
        else
            _placementQueue.Enqueue(placement);
    }

    protected abstract void LoadAd(string placement);
}
