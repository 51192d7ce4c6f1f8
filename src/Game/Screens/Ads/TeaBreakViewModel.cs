namespace Drovane.Screens.Ads;

/// <summary>One kettle of water, from cold to the whistle.</summary>
/// <param name="isRewarded">Somebody waits for a reward, and is told not to leave too early.</param>
public sealed class TeaBreakViewModel(bool isRewarded = true) : ViewModelBase
{
    public const float BoilSeconds = 8f;

    private const float SimmerSeconds = 4f;

    // Left after a right answer: the kettle still comes to the boil by itself.
    private const float LastSeconds = 0.2f;

    private readonly int _riddle = Riddles.TakeNext();
    private float _seconds;
    private int? _guess;

    public event Action? Boiled;

    public event Action? Closed;

    public string Question => Riddles.Question(_riddle);

    public string Answer => Riddles.Answer(_riddle);

    public string First => Riddles.Answer(Riddles.GetChoice(_riddle, 0));

    public string Second => Riddles.Answer(Riddles.GetChoice(_riddle, 1));

    public string Third => Riddles.Answer(Riddles.GetChoice(_riddle, 2));

    public bool CanGuess => _guess is null && !IsBoiling;

    public string HintId => _guess is null ? "TeaBreak.Guess" : _guess == _riddle ? "TeaBreak.Right" : "TeaBreak.Wrong";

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

    /// <summary>The right answer brings the kettle to the boil. There is one guess.</summary>
    public void Guess(int place)
    {
        if (!CanGuess)
            return;

        _guess = Riddles.GetChoice(_riddle, place);
        if (_guess == _riddle)
            _seconds = MathF.Max(_seconds, BoilSeconds - LastSeconds);
        else
            Audio.Play("Notice");
        View?.UpdateBindings();
    }

    public override void OnClose() => Closed?.Invoke();
}
