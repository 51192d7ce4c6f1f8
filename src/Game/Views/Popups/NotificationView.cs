namespace Drovane.Views;

public sealed class NotificationViewModel : ViewModelBase
{
    public string Title { get; set; } = "";

    /// <summary>May hold markup.</summary>
    public string Text { get; set; } = "";

    public string ButtonText { get; set; } = "";

    /// <summary>The help page on this matter; empty for none.</summary>
    public string PlayerSupportFaqDefinitionId { get; set; } = "";

    /// <summary>Tells the support where the player came from.</summary>
    public string PlayerSupportOrigin { get; set; } = "";

    /// <summary>The main button closes the popup too.</summary>
    public bool CanCloseView { get; set; } = true;

    public bool ShowCloseButton { get; set; } = true;
}

/// <summary>Tells the player something, with one button.</summary>
public sealed class NotificationView : ViewBase<NotificationViewModel>
{
    private Action? _buttonClickCallback;

    public void SetCallback(Action? buttonClickCallback) => _buttonClickCallback = buttonClickCallback;

    public void OnButtonClick()
    {
        var callback = _buttonClickCallback;
        _buttonClickCallback = null;
        callback?.Invoke();
        if (Context?.CanCloseView ?? true)
            Close();
    }

    public override void SetContext(object? context)
    {
        base.SetContext(context);
        AndroidBackButtonEnabled = Context?.ShowCloseButton ?? true;
    }

    public override void Close(bool closedWithCloseButton)
    {
        if (closedWithCloseButton)
            _buttonClickCallback = null;
        base.Close(closedWithCloseButton);
    }

    public void OnHelp()
    {
        if (Context is { } model)
            (ServiceLocator.Get<IPlayerSupport>() ?? new PlayerSupportMinimalistic()).ShowFAQDefinition(model.PlayerSupportFaqDefinitionId, model.PlayerSupportOrigin);
    }
}
