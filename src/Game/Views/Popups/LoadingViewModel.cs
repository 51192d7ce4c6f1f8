namespace Drovane.Views;

public sealed class LoadingViewModel : ViewModelBase
{
    /// <summary>The preference in which the start-up notes how far it has got.</summary>
    public const string StepCounterPreference = "LSC";

    // It is seen before the texts of the player's language have come.
    private static readonly Dictionary<string, string> LoadingTextTranslated = new()
    {
        ["en-US"] = "Loading", ["fr-FR"] = "Chargement", ["it-IT"] = "Caricamento", ["de-DE"] = "Wird geladen",
        ["es-ES"] = "Cargando", ["pt-BR"] = "Carregando", ["ru-RU"] = "Загрузка", ["tr-TR"] = "Yükleniyor",
        ["ja-JP"] = "読み込み中", ["ko-KR"] = "불러오는 중", ["zh-CN"] = "正在载入", ["zh-TW"] = "載入中",
    };

    public float LoadingProgress { get; set; }

    public string LoadingText { get; } = LoadingTextTranslated.GetValueOrDefault(Maybe.Localization?.GetCurrentLanguage() ?? "", "Loading");

    /// <summary>For support, as is the build code.</summary>
    public string PlayerModelId => Maybe.PlayerPrefs?.GetString("UserId") ?? "";

    public string BuildCode
    {
        get
        {
            if (Maybe.EnvironmentConfigurationManager is not { ActiveConfiguration: var environment } environments)
                return "";

            var step = Maybe.PlayerPrefs?.GetInt(StepCounterPreference) ?? 0;
            var megabytes = GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20;
            return $"{environment.Name[0]}{Machine.Version}#{environments.Configurations.BuildCode}"
                + (step != 0 ? $"/{step}" : "")
                + (environment.DebugMenu ? $"-{Environment.ProcessorCount}/{megabytes}" : "");
        }
    }
}
