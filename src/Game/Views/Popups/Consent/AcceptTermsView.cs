using Drovane.Model.Commands;

namespace Drovane.Views;

/// <summary>Stands before the game until the player agrees.</summary>
public sealed class AcceptTermsView : ViewBase<EmptyViewModel>
{
    [Authored("Says what is asked.")] public Label? BodyText { get; init; }

    public override void OnOpen()
    {
        base.OnOpen();
        BodyText?.Key = S.PlayerModel.TermsAccepted ? "Popup.AgreeTerms.UpdatedText" : "Popup.AgreeTerms.Text";
    }

    public void OpenTermsOfUseClick() => S.GdprManager?.OpenTermsOfUse();

    public void OpenPrivacyPolicyClick() => S.GdprManager?.OpenPrivacyPolicy();

    public void OnAgree()
    {
        S.ModelCommandManager.Execute(new AcceptTermsCommand());
        Close();
    }
}
