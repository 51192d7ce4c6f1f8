using System.Globalization;
using Drovane.Model.Features;

namespace Drovane.Services;

/// <summary>The messages that the server keeps. An id can end in filters: news-_from=1790000000,playerLevelBigger=10.</summary>
public static class InboxDataStorage
{
    public const string CollectionName = "inbox";

    /// <summary>Owns the messages that everybody gets.</summary>
    public const string SystemUserId = "00000000-0000-0000-0000-000000000000";

    private const string FilterMark = "-_";

    /// <summary>All filters let this player see the message now. One that can't be read hides it.</summary>
    public static bool CanShowMessage(string id)
    {
        var mark = id.IndexOf(FilterMark, StringComparison.Ordinal);
        return mark < 0 || id[(mark + FilterMark.Length)..].Split(',').All(filter => Passes(filter.Split('=')));
    }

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
            "tower" => value != "on" || FeatureSwitch.IsUnlocked("EoC"),
            _ => true,
        };
    }

    private static bool TryRead(string? text, out long number) => long.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out number);
}
