using System.Text;
using Drovane.Model.Features;

namespace Drovane.Services;

/// <summary>Collects short texts while something rare goes wrong, and sends them as one event. Each topic is a feature switch.</summary>
public sealed class ExtraLogger : IService
{
    private readonly StringBuilder _texts = new();

    public bool ServiceReady => true;

    public bool DestroyOnReload => false;

    public void Log(string id, string text)
    {
        if (FeatureSwitch.IsEnabled(id))
            _texts.Append(text);
    }

    public void Send(string id)
    {
        if (_texts.Length == 0 || !FeatureSwitch.IsEnabled(id))
            return;

        S.Analytics.ExtraLog(id, _texts.ToString()).Send();
        _texts.Clear();
    }
}
