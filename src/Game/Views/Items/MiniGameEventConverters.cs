using Drovane.Data;

namespace Drovane.Views;

/// <summary>The name and picture of the mini-game that runs now.</summary>
public static class MiniGameEventConverters
{
    private static MiniGameEventData? MiniGame => S.PlayerModel.LiveOpsModel.MiniGameEventModel?.MiniGameEventData;

    private static MiniGameEventData? GamifiedGacha => S.PlayerModel.LiveOpsModel.GamifiedGachaEventModel?.MiniGameEventData;

    public static string GetName() => NameOf(MiniGame);

    public static string GetGamifiedGachaEventName() => NameOf(GamifiedGacha);

    public static Sprite? GetSprite() => SpriteOf(MiniGame);

    public static Sprite? GetGamifiedGachaEventSprite() => SpriteOf(GamifiedGacha);

    /// <summary>The drawing of its ticket alone, so that it is as large as the signs around it.</summary>
    public static Sprite? SpriteOf(MiniGameEventData? row) => row is null ? null
        : Assets.Get<Sprite>($"Sign_{row.Currency}")
        ?? AssetRepositoryConverters.GetIcon(row.Sprite == "" ? $"Icon_MiniGameEvent_{row.MiniGame}" : row.Sprite);

    private static string NameOf(MiniGameEventData? row) =>
        row is null ? "" : Texts.Get("Popup.MiniGameEvent.Title." + (row.TextId == "" ? row.MiniGame : row.TextId));
}
