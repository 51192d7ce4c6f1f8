using Drovane.Model.Features;

namespace Drovane.Services;

public enum ConsentStatus
{
    Unknown = 0,
    NotRequired = 1,
    Required = 2,
    Obtained = 3,
}

/// <summary>Asks once whether the player may be counted, where the switch "AdConsent" says that this must be asked.</summary>
public sealed class AdMobConsent
{
    private const string AnswerPreference = "AdConsentGiven";

    public AdMobConsent()
    {
        Log.Info("start consent");
        ConsentStatus = !IsConsentFormAvailable ? ConsentStatus.NotRequired
            : S.PlayerPrefs.HasKey(AnswerPreference) ? ConsentStatus.Obtained
            : ConsentStatus.Required;
        Log.Info($"OnConsentInfoUpdated {ConsentStatus}");
    }

    public static bool IsConsentFormAvailable => FeatureSwitch.IsEnabled("AdConsent");

    /// <summary>The player was asked and said no.</summary>
    public static bool IsRefused => IsConsentFormAvailable && !S.PlayerPrefs.GetBool(AnswerPreference, true);

    public ConsentStatus ConsentStatus { get; private set; }

    public bool HasReceivedConsentStatus => ConsentStatus != ConsentStatus.Unknown;

    public static void DebugResetConsent() => S.PlayerPrefs.DeleteKey(AnswerPreference);

    /// <summary>Done when the player has answered, or needn't. A form that can't be shown is no reason to stop the game.</summary>
    public async Task ShowConsent()
    {
        Log.Info($"ShowConsent {ConsentStatus}");
        if (ConsentStatus != ConsentStatus.Required)
            return;
        if (ConfirmationViewHelpers.Open("Popup.Consent.Title", "Popup.Consent.Text", "Button.Yes", "Button.No", picture: "Large/Biscuit")
            is not { } form)
        {
            S.Log.Error("Consent gathering failed because the form did not open");
            return;
        }

        await form.WaitForPopupToCloseAsync();
        S.PlayerPrefs.SetBool(AnswerPreference, form.Choice == ConfirmationChoice.Positive);
        S.PlayerPrefs.Save();
        ConsentStatus = ConsentStatus.Obtained;
        Log.Info("ShowConsent success ");
    }
}
