namespace Drovane.Screens.Ads;

/// <summary>What the kettle knows. The texts are numbered from 1.</summary>
public static class Riddles
{
    public const int Count = 30;

    private const int Choices = 3;

    // Far enough apart in the list that the wrong answers aren't those of the next riddles.
    private const int Stride = 11;

    private const string ToldPreference = "TeaBreakRiddles";

    public static string Question(int number) => Texts.Get($"TeaBreak.Riddle{number}");

    public static string Answer(int number) => Texts.Get($"TeaBreak.Answer{number}");

    /// <summary>The riddle whose answer stands at one of three places. One place has the right one.</summary>
    public static int GetChoice(int riddle, int place)
    {
        var distance = (place + new Random(riddle).Next(Choices)) % Choices * Stride;
        return ((riddle - 1 + distance) % Count) + 1;
    }

    /// <summary>None comes twice before all were told.</summary>
    public static int TakeNext()
    {
        var told = Math.Abs(S.PlayerPrefs.GetInt(ToldPreference) % Count);
        S.PlayerPrefs.SetInt(ToldPreference, told + 1);
        return told + 1;
    }
}
