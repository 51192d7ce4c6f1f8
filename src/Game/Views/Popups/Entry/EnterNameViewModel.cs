namespace Drovane.Views;

public sealed class EnterNameViewModel(string? currentName = null, bool canCloseView = true) : ViewModelBase
{
    public string? CurrentName => currentName;

    public bool CanCloseView => canCloseView;

    /// <summary>What is wrong with the name; it stands in place of the question.</summary>
    public string Fault { get; set; } = "";

    public string[]? RandomNameParts1 { get; } = Texts.Find("Popup.EnterName.Random.Name1")?.Split(';');

    public string[]? RandomNameParts2 { get; } = Texts.Find("Popup.EnterName.Random.Name2")?.Split(';');

    public bool CanGenerateNames => RandomNameParts1 is { Length: > 0 } && RandomNameParts2 is { Length: > 0 };
}
