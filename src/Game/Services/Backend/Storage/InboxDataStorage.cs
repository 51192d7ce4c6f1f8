using System.Globalization;
using Drovane.Model.Features;

namespace Drovane.Services;

/// <summary>The messages that the server keeps. An id can end in filters: news-_from=1790000000,playerLevelBigger=10.</summary>
public static class InboxDataStorage
{
    public const string CollectionName = "inbox";

    /// <summary>Owns the messages that everybody gets.</summary>
    public const string SystemUserId = DataStorageHelpers.SystemUser;

    private const string FilterMark = "-_";

    /// <summary>All filters let this player see the message now. One that can't be read hides it.</summary>
    public static bool CanShowMessage(string id) => FiltersOf(id).All(Passes);

    /// <summary>The "from" and "to" filters of an id. 0 for one that is missing, and for both when one can't be read.</summary>
    public static void ResolveMessageDurationMilliseconds(string id, out long from, out long to)
    {
        (from, to) = (0, 0);
        foreach (var filter in FiltersOf(id).Where(filter => filter[0] is "from" or "to"))
        {
            if (!TryRead(filter.ElementAtOrDefault(1), out var seconds))
            {
                (from, to) = (0, 0);
                return;
            }

            if (filter[0] == "from")
                from = seconds * 1000;
            else
                to = seconds * 1000;
        }
    }

    private static IEnumerable<string[]> FiltersOf(string id) =>
        id.Split(FilterMark, 2) is [_, var filters] ? filters.Split(',').Select(filter => filter.Split('=')) : [];

    private static bool Passes(string[] filter)
    {
        var player = S.PlayerModel;
        var value = filter.ElementAtOrDefault(1);
        return filter[0] switch
        {
            "v" => value == player.ModelVersion,
            "vc" => value is not null && player.ModelVersion?.Contains(value) == true,
            "updated" => value is not null && (value is not ("on" or "1") || player.LastModelVersion is not null),
            "playerLevelSmaller" => TryRead(value, out var level) && player.PlayerLevelModel.Level <= level,
            "playerLevelBigger" => TryRead(value, out var level) && player.PlayerLevelModel.Level >= level,
            "lang" => value == S.Localization.GetCurrentLanguage(),
            "from" => TryRead(value, out var from) && ModelTimeHelpers.GetTimeNow() / 1000 >= from,
            "to" => TryRead(value, out var to) && ModelTimeHelpers.GetTimeNow() / 1000 < to,
            "tower" => value is not null && (value != "on" || (FeatureSwitch.IsUnlocked("EoC") && !player.IsTowerLocked())),
            _ => true,
        };
    }

    private static bool TryRead(string? text, out long number) =>
        long.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out number);
}

/// <summary>A letter as the server keeps it.</summary>
public interface IInboxMessage : IDataStorageObject
{
    string Subject { get; }
}

/// <summary>Loads the letters, as whatever the inbox's screen makes of them.</summary>
public sealed class InboxDataStorage<TMessage> : DataStorage<TMessage> where TMessage : class, IInboxMessage
{
    public override string CollectionName => InboxDataStorage.CollectionName;

    public override StorageReadPermission ReadPermission => StorageReadPermission.PublicRead;

    public override StorageWritePermission WritePermission => StorageWritePermission.NoWrite;

    public override string StorageKey(TMessage message) => message.Subject;

    // One broken letter must not keep the player from the others.
    protected override TMessage? ReadListed(Nakama.IApiStorageObject stored)
    {
        try
        {
            return base.ReadListed(stored);
        }
        catch (Exception error) when (error is Newtonsoft.Json.JsonException or InvalidDataException)
        {
            S.Log.Warning($"InboxDataStorage: letter '{stored.Key}' can't be read: {error.Message}");
            return null;
        }
    }
}
