namespace Drovane.Foundation;

/// <summary>Values that are the same in every copy of the game.</summary>
public static class GameConfig
{
    /// <summary>Names in tooltips; six hexadecimal digits, as texts want them.</summary>
    public const string TooltipTitleColor = "ffe08a";

    /// <summary>For the less important lines of tooltips.</summary>
    public const string TooltipSecondaryColor = "c9bfe6";

    public const string MusicToPlayWhenEnableMusicInMeta = "MetaPlayer";

    public const string SfxToPlayWhenEnableSfx = "MenuClickBasic";

    /// <summary>Where players may write to; empty if nobody reads their mail.</summary>
    public static string SupportMail => Settings.Get("Support.Mail");

    /// <summary>The page where the newest version of the game is to be had; empty if there is none.</summary>
    public static string GetStoreUrl() => Settings.Get("Store.Address");
}
