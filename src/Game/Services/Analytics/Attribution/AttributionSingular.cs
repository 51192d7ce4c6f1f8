using Drovane.Model.Features;

namespace Drovane.Services;

/// <summary>Writes the milestones under their standard names, and tells the server which installation this is.</summary>
/// <param name="file">Takes the events.</param>
/// <param name="storeOnServer">Keeps the id of the installation with the account.</param>
public sealed class AttributionSingular(EventFile file, Func<string, Task> storeOnServer) : AttributionManagerBase
{
    private const string IdPreference = "AttributionId";
    private const string WorldPrefix = "complete_attr_world_";
    private const string RevenuePrefix = "complete_attr_ad_revenue_";

    private bool _initialized;
    private string _attributionId = "";

    public override void Init()
    {
        if (_initialized)
            return;

        _initialized = true;
        if (!S.PlayerPrefs.HasKey(IdPreference))
            S.PlayerPrefs.SetString(IdPreference, Guid.NewGuid().ToString());
        SetAttributionId(S.PlayerPrefs.GetString(IdPreference));
    }

    public override void SetUserId(string id) => file.UserId = id;

    public override void SendEvent(string id)
    {
        var (name, parameters) = Translate(id.ToLowerInvariant());
        if (name is not null)
            file.Write(name, parameters);
    }

    public override void SendAdRevenueEvent(string adPlatform, string currency, double revenue)
    {
        if (revenue > 0d)
            file.Write("ad_revenue",
                new Dictionary<string, object?> { ["platform"] = adPlatform, ["currency"] = currency, ["revenue"] = revenue });
    }

    public void SetAttributionId(string sdid)
    {
        if (sdid == "" || sdid == _attributionId)
            return;

        _attributionId = sdid;
        SendAttributionIdAsync(sdid).WrapErrors();
    }

    // The switch is asked last: this manager is older than the game data.
    private async Task SendAttributionIdAsync(string sdid)
    {
        await Wait.Until(static () => S.Nakama is { ServiceReady: true } && Maybe.GameData is not null);
        if (_attributionId == sdid && FeatureSwitch.IsEnabled("SendAttributionData"))
            await storeOnServer(sdid);
    }

    private (string? Name, Dictionary<string, object?> Parameters) Translate(string id) => id switch
    {
        "use_hc" => ("sngSpentCredits", new() { ["sngAttrQuantity"] = EventParameters["amount"] }),
        "complete_tutorial" =>
            ("sngTutorialComplete", new() { ["sngAttrContentType"] = "core_gameplay_tutorial", ["sngAttrSuccess"] = "true" }),
        "connect_complete" => ("sngConnectComplete", new() { ["sngUserId"] = EventParameters["user_id"] }),
        _ when id.StartsWith("complete_rv_", StringComparison.Ordinal) =>
            ("sngAchievementUnlocked", new() { ["sngAttrAchievementId"] = id }),
        _ when id.StartsWith(WorldPrefix, StringComparison.Ordinal) => ("sngLevelComplete_" + id[WorldPrefix.Length..], []),
        _ when id.StartsWith(RevenuePrefix, StringComparison.Ordinal) => ("sngAdRevenue_" + id[RevenuePrefix.Length..], []),
        _ => (null, []),
    };
}
