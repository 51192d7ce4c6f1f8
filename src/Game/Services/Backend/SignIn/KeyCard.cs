using System.Buffers.Text;
using System.Text;
using Newtonsoft.Json.Linq;

namespace Drovane.Services;

public enum SignInStatus
{
    Success,
    Canceled,
    SignInRequired,
    Unreadable,
}

/// <summary>
/// Stands in for a platform account, which a desktop doesn't have: a secret in a file. Whoever copies the file to another
/// machine is signed in there.
/// </summary>
public sealed class KeyCard
{
    public const string FileName = "keycard.key";

    private const string StampPreference = "KeyCard.Stamp.";

    private readonly SecretFile _file = new(FileName);

    public bool IsSignedIn { get; private set; }

    /// <summary>Names the card without giving it away.</summary>
    public string Id { get; private set; } = "";

    public string DisplayName => "Card " + Id[..Math.Min(6, Id.Length)];

    /// <summary>What the game's server takes as the card's password.</summary>
    public string Proof { get; private set; } = "";

    /// <summary>Id and proof as an unsigned web token.</summary>
    public string Token => $"{Encode(new() { ["alg"] = "none" })}.{Encode(new() { ["sub"] = Id, ["proof"] = Proof })}.";

    public static string ProofIn(string token) => (string)JObject.Parse(JsonWebTokenDecode.Decode(token))["proof"]!;

    /// <summary>The server knows a card as an e-mail identity. No mail is ever sent.</summary>
    public static string AddressOf(string proof) => SecretFile.Digest(proof)[..32] + "@keycard.invalid";

    /// <summary>Signs in with the card that is there. Without one it offers to make one, if it may.</summary>
    public async Task<SignInStatus> AuthenticateAsync(bool mayPrompt)
    {
        if (_file.Exists)
            return Read();
        if (!mayPrompt)
            return SignInStatus.SignInRequired;

        return await AskToMakeOne() ? Read() : SignInStatus.Canceled;
    }

    /// <summary>Signs in, and makes the card first if there is none.</summary>
    public SignInStatus Read()
    {
        try
        {
            Id = _file.PublicId();
            Proof = _file.PasswordFor(new ServerRoute().Host);
            IsSignedIn = true;
            return SignInStatus.Success;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error("KeyCard: the card can't be read or made", error);
            return SignInStatus.Unreadable;
        }
    }

    public void SignOut() => IsSignedIn = false;

    /// <summary>Notes how far an achievement has come, in percent. It never goes back.</summary>
    public void Stamp(string achievementId, int percent) =>
        S.PlayerPrefs.SetInt(StampPreference + achievementId, Math.Clamp(percent, StampOf(achievementId), 100));

    public static int StampOf(string achievementId) => S.PlayerPrefs.GetInt(StampPreference + achievementId);

    private static string Encode(JObject part) => Base64Url.EncodeToString(Encoding.UTF8.GetBytes(JsonSerialization.SerializeObject(part)));

    private static async Task<bool> AskToMakeOne()
    {
        FullScreenLoadingView.CloseNow();
        var question = ConfirmationViewHelpers.OpenNotTranslated(Texts.Get("KeyCard.Title"),
            Texts.Get("KeyCard.Offer{File}{Folder}", FileName, Machine.DataFolder.AsLiteral()),
            Texts.Get("KeyCard.Make"), Texts.Get("Button.Cancel"), picture: "Large/BrassKey");
        if (question is null)
            return false;

        await question.WaitForPopupToCloseAsync();
        return question.Choice == ConfirmationChoice.Positive;
    }
}
