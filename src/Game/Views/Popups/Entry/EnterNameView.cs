using Drovane.Model.Commands;
using Drovane.Social;

namespace Drovane.Views;

/// <summary>Asks for the name that others will read.</summary>
public sealed class EnterNameView : ViewBase<EnterNameViewModel>
{
    public const int MinimumLength = 3;
    public const int MaximumLength = 15;

    private const string ForbiddenSigns = "\"/{}:[],";

    private string? _randomName;
    private bool _isChecking;

    [Authored("Takes the name.", Required = true)] public TextInput? InputField { get; init; }

    public static bool HasName => !string.IsNullOrEmpty(S.PlayerModel.PlayerName);

    /// <summary>Ask <see cref="HasName"/> afterwards.</summary>
    public static Task OpenEnterNameIfNeededAsync(bool canCloseView = true) => HasName
        ? Task.CompletedTask
        : S.ViewManager.Open<EnterNameView>(new EnterNameViewModel(null, canCloseView))?.WaitForPopupToCloseAsync() ?? Task.CompletedTask;

    public static string Clean(string typed) =>
        TextHelpers.RemoveRichText(string.Concat(typed.Where(sign => !ForbiddenSigns.Contains(sign))));

    public override void OnOpen()
    {
        base.OnOpen();
        AndroidBackButtonEnabled = Context!.CanCloseView;
        _randomName = null;
        InputField!.Limit = MaximumLength;
        InputField.Text = Context.CurrentName ?? "";
        InputField.MoveCaretToEnd();
        S.Analytics.Start().AppendEventPart("player_name").Send();
    }

    public void RandomizeName()
    {
        if (Context is not { CanGenerateNames: true } model)
            return;

        InputField!.Text = $"{Rng.Pick(model.RandomNameParts1!)} {Rng.Pick(model.RandomNameParts2!)}";
        InputField.MoveCaretToEnd();
        _randomName = InputField.Text;
        ForgetFault();
    }

    public void OnOkClicked()
    {
        if (!_isChecking && !IsClosing)
            AcceptAsync(InputField!.Text).WrapErrors();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        InputField!.Entered += OnOkClicked;
        InputField.Changed += _ => ForgetFault();
    }

    // What was wrong with the last name says nothing about this one.
    private void ForgetFault()
    {
        if (Context is not { Fault: not "" } model)
            return;

        model.Fault = "";
        UpdateBindings();
    }

    private async Task AcceptAsync(string typed)
    {
        var name = Clean(typed);
        var fault = name.Trim().Length < MinimumLength ? "Popup.EnterName.TooShort"
            : TextHelpers.RemoveEmojis(typed) != typed ? "Popup.EnterName.NoEmoji"
            : StaffNames.HasMark(name) ? "Popup.EnterName.StaffOnly"
            : null;
        if (fault is not null)
        {
            Context!.Fault = Texts.Get(fault);
            UpdateBindings();
            return;
        }

        _isChecking = true;
        var isRefused = await ProfanityFilterHelpers.HandleProfanityAsync(typed, name);
        _isChecking = false;
        if (isRefused || !IsOpen)
            return;

        if (S.ModelCommandManager.Execute(new SetPlayerNameCommand(name)) == ModelCommandErrorType.Ok)
        {
            S.Analytics.End().PlayerName(name, isRandomName: typed == _randomName).Send();
            S.GuildsService?.PlayerGuild?.GetMemberByPlayerId(S.Nakama?.UserId)?.Name = name;
        }
        Close();
    }
}
