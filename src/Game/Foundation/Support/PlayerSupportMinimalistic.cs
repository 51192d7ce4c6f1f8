using System.Globalization;

namespace Drovane.Foundation;

/// <summary>Prepares a mail to us. It works even when the game didn't get far enough to know anything else.</summary>
public sealed class PlayerSupportMinimalistic : PlayerSupportServiceBase
{
    public override void ShowFAQs(string origin, PlayerSupportContactUsTypes contactUsType = PlayerSupportContactUsTypes.Always) =>
        ContactUs(origin);

    public override void ContactUs(string info)
    {
        if (GameConfig.SupportMail != "")
            Machine.Open(GetAddress(info));
    }

    internal static string GetAddress(string info)
    {
        var now = Maybe.TimeService?.GetUniversalDateTime() ?? Time.Clock.UtcNow;
        var subject = "Player Support - " + now.ToString(CultureInfo.InvariantCulture);
        var player = UserId == "" ? "" : $"Player {UserId}\n";
        var details = info == "" ? "" : $"Info: {info}";
        var body = $"""


            _______________
            Type your feedback or describe your issue above this line.
            Please do not delete the information below.
            {Machine.Model}
            {player}{details}
            """;
        return $"mailto:{GameConfig.SupportMail}?subject={Uri.EscapeDataString(subject)}&body={Uri.EscapeDataString(body)}";
    }
}
