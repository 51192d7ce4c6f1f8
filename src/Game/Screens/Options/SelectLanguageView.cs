namespace Drovane.Screens.Options;

public sealed class SelectLanguageViewModel : ViewModelBase
{
    public IReadOnlyList<LanguageChoice> Languages { get; } =
        [.. S.Localization.Languages.Where(language => language.Available).Select(language => new LanguageChoice(language))];
}

public sealed class LanguageChoice(LanguageDefinition language)
{
    /// <summary>Some languages write themselves small, but not at the head of a button.</summary>
    public string Name => char.ToUpperInvariant(language.DisplayName[0]) + language.DisplayName[1..];

    public bool IsCurrent => S.Localization.GetCurrentLanguage() == language.Code;

    public string RowPalette => IsCurrent ? "stripOn" : "";

    public void OnClick() => ConfirmationViewHelpers.OpenNotTranslated(
        Texts.Get("Popup.Confirm.ChangeLanguage.Title"), Texts.Get("Popup.Confirm.ChangeLanguage.Text{Language}", Name),
        Texts.Get("Button.Yes"), Texts.Get("Button.Cancel"), OnClickConfirm, picture: ConfirmationViewModel.Book);

    private void OnClickConfirm()
    {
        S.Localization.SetLanguage(language.Code);
        // What was merely looked at since the last command isn't written down yet, and would be marked as new again.
        S.PlayerModelManager.Save();
        S.ReloadManager?.ReloadGame();
    }
}

/// <summary>Another language comes with a reload.</summary>
public sealed class SelectLanguageView : ViewBase<SelectLanguageViewModel>;
