using Drovane.Model.Features;

namespace Drovane.App;

/// <summary>The texts on this machine come first, so that a failing start-up has words; newer ones follow.</summary>
internal static class TextSteps
{
    private static Localization Texts => (Localization)S.Localization;

    public static void LoadShipped()
    {
        ServiceLocator.Register<ILocalization>(static () => new Localization(Provider(), new LocalizationReaderPo()));
        if (!Texts.ServiceReady)
            Texts.InitializeWithLocalData();
    }

    public static Task LoadAsync(GameTemplateLoader start) => Connecting.To("Loc", async () =>
    {
        Texts.Progress = start.LoadingProgress;
        try
        {
            await Texts.InitializeAsync();
        }
        catch (Exception error) when (!Localization.HasCacheExpired())
        {
            Log.Warning("TextSteps: going on with the texts on this machine: " + error.Message);
        }
    });

    public static void MergeOverlay()
    {
        if (!Texts.ServiceReady)
            throw new InvalidOperationException("Localization was not initialized properly.");
        if (FeatureSwitch.IsEnabled("LiveOpsGameData"))
            Texts.MergeLiveOpsGameData(GameDataSteps.Loader.LiveOpsGameDataJson);
    }

    private static ILocalizationProvider Provider() =>
        Maybe.EnvironmentConfigurationManager is not null && StaticFiles.ArePublished
            ? new ManifestedLocalizationProvider(StaticFiles.TextManifest)
            : new LocalizationProviderResources();
}
