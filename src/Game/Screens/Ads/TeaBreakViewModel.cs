namespace Drovane.Screens.Ads;

/// <summary>One kettle of water, from cold to the whistle.</summary>
/// <param name="isRewarded">Somebody waits for a reward, and is told not to leave too early.</param>
public sealed class TeaBreakViewModel(bool isRewarded = true) : ViewModelBase
{
    public const float BoilSeconds = 8f;

    private const float SimmerSeconds = 4f;

    private readonly int _riddle = Riddles.TakeNext();
    private float _seconds;

    public event Action? Boiled;

    public event Action? Closed;

    public string Question => Riddles.Question(_riddle);

    public string Answer => Riddles.Answer(_riddle);

    public float Heat => _seconds / BoilSeconds;

    public int SecondsLeft => (int)MathF.Ceiling(BoilSeconds - _seconds);

    public bool IsCalm => _seconds < SimmerSeconds;

    public bool IsSimmering => !IsCalm && !IsBoiling;

    public bool IsBoiling => _seconds >= BoilSeconds;

    public bool WarnsOfLeaving => isRewarded && !IsBoiling;

    /// <summary>True when there is something new to show.</summary>
    public bool Warm(float seconds)
    {
        if (IsBoiling)
            return false;

        var before = SecondsLeft;
        _seconds = MathF.Min(_seconds + seconds, BoilSeconds);
        if (IsBoiling)
            Boiled?.Invoke();
        return SecondsLeft != before;
    }

    public override void OnClose() => Closed?.Invoke();
}
