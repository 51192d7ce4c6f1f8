namespace Drovane.Services;

public interface IGdprManager : IService
{
    void OpenTermsOfUse();

    void OpenPrivacyPolicy();
}

/// <summary>Shows the legal pages: on the web where a language or the settings give an address, else the game's own.</summary>
public sealed class GdprManager : IGdprManager
{
    public bool ServiceReady => true;

    public bool DestroyOnReload => true;

    public void OpenTermsOfUse() => Open("Popup.Options.TermsOfUse.Url", "Legal.Terms");

    public void OpenPrivacyPolicy() => Open("Popup.Options.PrivacyPolicy.Url", "Legal.Privacy");

    private static void Open(string urlTextId, string page)
    {
        if (!OpenLegalPage(urlTextId, Settings.Get(page + ".Address")))
            S.ViewManager.Open<LegalPageView>(new ScrollableInfoViewModel(page + ".Title", page + ".Text"));
    }

    private static bool OpenLegalPage(string urlTextId, string defaultUrl) =>
        S.Localization.GetTextWithDefaultValue(urlTextId, defaultUrl) is { Length: > 0 } address && Machine.Open(address);
}
