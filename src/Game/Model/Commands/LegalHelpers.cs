namespace Drovane.Model.Commands;

/// <summary>Which terms hold now, and whether the player has accepted them.</summary>
public static class LegalHelpers
{
    public static int CurrentTermsVersion => S.GameData.GetConfig("Legal.TermsVersion", 0);

    public static bool NeedsToAcceptTerms(PlayerModel playerModel) =>
        !playerModel.TermsAccepted || playerModel.TermsAcceptedVersion < CurrentTermsVersion;
}
