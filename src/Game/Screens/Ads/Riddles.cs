namespace Drovane.Screens.Ads;

/// <summary>What the kettle knows. The texts are numbered from 1.</summary>
public static class Riddles
{
    public const int Count = 30;

    private const string ToldPreference = "TeaBreakRiddles";

    public static string Question(int number) => Texts.Get($"TeaBreak.Riddle{number}");

    public static string Answer(int number) => Texts.Get($"TeaBreak.Answer{number}");

    /// <summary>None comes twice before all were told.</summary>
    public static int TakeNext()
    {
        var told = Math.Abs(S.PlayerPrefs.GetInt(ToldPreference) % Count);
        S.PlayerPrefs.SetInt(ToldPreference, told + 1);
        return told + 1;
    }
}
