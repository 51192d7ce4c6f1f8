using System.Text;

namespace Drovane.Foundation;

/// <summary>Opens the support desk's web form, filled in with what it needs to know about the player.</summary>
public sealed class PlayerSupportZendeskExternal : PlayerSupportServiceBase
{
    // The desk has pages of their own for these; otherwise the language alone counts.
    private static readonly string[] WholeCodes = ["pt-BR", "zh-CN", "zh-TW"];

    public override void ShowFAQs(string origin, PlayerSupportContactUsTypes contactUsType = PlayerSupportContactUsTypes.Always) =>
        Open(null, origin);

    public override void ShowFAQDefinition(string originalFaqId, string origin) => Open(originalFaqId, origin);

    public override void ContactUs(string info) => Open(null, info);

    internal static string GetAddress(string? faqId, string origin)
    {
        var gameData = S.GameData;
        var article = string.IsNullOrEmpty(faqId) ? "" : gameData.GetConfig("Support.Faq." + faqId, "");
        var form = gameData.GetConfig("Support.ZendeskUrl",
            Settings.Get("Support.FormAddress") + LanguagePart(S.Localization.GetCurrentLanguage()));
        return form + article + "?" + Convert.ToBase64String(Encoding.ASCII.GetBytes(Fields(origin)));
    }

    private static void Open(string? faqId, string origin) => Machine.Open(GetAddress(faqId, origin));

    private static string LanguagePart(string code) => WholeCodes.Contains(code) ? code.ToLowerInvariant() : code[..2];

    private static string Fields(string origin)
    {
        string[] values = [UserId, Machine.Model, $"{S.TimeService.GetUniversalDateTime():yyyy-MM-ddTHH:mm:ssZ}", origin, Machine.DeviceId];
        return string.Join('&', Settings.Get("Support.FormFields").Split(',').Zip(values, (field, value) => $"{field}={value}"));
    }
}
