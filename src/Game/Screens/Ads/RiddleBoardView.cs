namespace Drovane.Screens.Ads;

public sealed class RiddleBoardView : ViewBase<RiddleBoardViewModel>;

/// <summary>One riddle at a time, with three answers.</summary>
public sealed class RiddleBoardViewModel : ViewModelBase
{
    private const int Choices = 3;

    // Far enough apart in the list that the wrong answers aren't those of the next riddles.
    private const int Stride = 11;

    public bool HasRiddle => RiddleBoard.Current <= Riddles.Count;

    public string Question => HasRiddle ? Riddles.Question(RiddleBoard.Current) : Texts.Get("Popup.RiddleBoard.Done");

    public string Verdict { get; private set; } = Texts.Get("Popup.RiddleBoard.Rule");

    public string First => Riddles.Answer(GetAnswer(0));

    public string Second => Riddles.Answer(GetAnswer(1));

    public string Third => Riddles.Answer(GetAnswer(2));

    public void Guess(int choice)
    {
        if (!HasRiddle)
            return;

        var isRight = RiddleBoard.Guess(GetAnswer(choice));
        Verdict = Texts.Get(isRight ? "Popup.RiddleBoard.Right" : "Popup.RiddleBoard.Wrong");
        Audio.Play(isRight ? "Purchase" : "Notice");
        View?.UpdateBindings();
    }

    private static int GetAnswer(int choice)
    {
        var riddle = RiddleBoard.Current;
        var distance = (choice + new Random(riddle).Next(Choices)) % Choices * Stride;
        return ((riddle - 1 + distance) % Riddles.Count) + 1;
    }
}
