namespace Drovane.Views;

/// <summary>Takes ready texts.</summary>
public sealed class EnterTextViewModel(string title = "", string description = "", string? inputPlaceholder = null,
    bool checkProfanity = false, bool canCloseView = true) : ViewModelBase
{
    public string Title => title;

    public string Description => description;

    public string InputPlaceholder => inputPlaceholder ?? "";

    public bool CheckProfanity => checkProfanity;

    public bool CanCloseView => canCloseView;
}
