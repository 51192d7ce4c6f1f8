namespace Drovane.Views;

/// <summary>Asks for any text. Each opening resets it, so set it up afterwards.</summary>
public sealed class EnterTextView : ViewBase<EnterTextViewModel>
{
    private const int UsualLines = 10;

    // More than the field can show. It keeps a pasted book from stalling the game.
    private const int MostLetters = 500;

    private int _minimumLength;
    private string _errorMessageTooShort = "";
    private bool _profanityCheckEnabled;
    private bool _buttonClicked;
    private bool _isChecking;

    [Authored("Takes several lines.", Required = true)] public TextInput? InputFieldLong { get; init; }
    [Authored("Takes one line.", Required = true)] public TextInput? InputFieldSmall { get; init; }
    [Authored("The row of colours.")] public SwatchSelector? SwatchSelector { get; init; }

    /// <summary>Empty until the player confirms.</summary>
    public string Result { get; private set; } = "";

    public bool CloseOnButtonClick { get; set; }

    public bool IsLongTextField { get; private set; }

    public int SelectedSwatchIndex => SwatchSelector?.SelectedIndex ?? 0;

    private TextInput Field => IsLongTextField ? InputFieldLong! : InputFieldSmall!;

    public override void OnOpen()
    {
        base.OnOpen();
        AndroidBackButtonEnabled = Context!.CanCloseView;
        SetMinimumLength(0, "");
        SetMaximumLength(int.MaxValue);
        SetProfanityCheckEnabled(false);
        SetLineLimit(UsualLines);
        SetText("");
        Result = "";
        _buttonClicked = false;
        CloseOnButtonClick = true;
        UseField(isLong: true);
        SwatchSelector?.Hide();
    }

    public void SetMinimumLength(int minimumLength, string errorMessageTooShort) =>
        (_minimumLength, _errorMessageTooShort) = (minimumLength, errorMessageTooShort);

    public void SetMaximumLength(int maximumLength) =>
        InputFieldLong!.Limit = InputFieldSmall!.Limit = Math.Min(maximumLength, MostLetters);

    public void SetProfanityCheckEnabled(bool profanityCheckEnabled) => _profanityCheckEnabled = profanityCheckEnabled;

    public void SetLineLimit(int limit) => InputFieldLong!.Lines = limit;

    public void UseSmallTextField() => UseField(isLong: false);

    public void SetText(string text)
    {
        InputFieldLong!.Text = InputFieldSmall!.Text = text;
        InputFieldLong.MoveCaretToEnd();
        InputFieldSmall.MoveCaretToEnd();
    }

    public void ConfigureSwatches(int selectedIndex) => SwatchSelector?.Configure(selectedIndex);

    /// <summary>Until the next confirmed text, or until the popup is gone.</summary>
    public async Task WaitForButtonClick()
    {
        while (!_buttonClicked && IsOpen)
            await Wait.EndOfFrame;
        _buttonClicked = false;
    }

    public void OnOkClicked()
    {
        if (!_isChecking && !IsClosing)
            AcceptAsync(Field.Text).WrapErrors();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        InputFieldLong!.Entered += OnOkClicked;
        InputFieldSmall!.Entered += OnOkClicked;
    }

    private void UseField(bool isLong)
    {
        IsLongTextField = isLong;
        InputFieldLong!.Visible = isLong;
        InputFieldSmall!.Visible = !isLong;
        TakeFocus(Field);
    }

    private async Task AcceptAsync(string typed)
    {
        var text = TextHelpers.RemoveEmojis(typed);
        if (text.Length < _minimumLength)
        {
            S.FlyToUiManager?.AddFloatingTextToUi(_errorMessageTooShort, Field);
            return;
        }

        _isChecking = true;
        var isRefused = (Context!.CheckProfanity || _profanityCheckEnabled) && await ProfanityFilterHelpers.HandleProfanityAsync(text);
        _isChecking = false;
        if (isRefused || !IsOpen)
            return;

        Result = text;
        _buttonClicked = true;
        if (CloseOnButtonClick)
            Close();
    }
}
