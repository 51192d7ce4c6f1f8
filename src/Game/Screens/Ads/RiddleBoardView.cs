namespace Drovane.Screens.Ads;

public sealed class RiddleBoardView : ViewBase<RiddleBoardViewModel>;

/// <summary>One riddle at a time, with three answers.</summary>
public sealed class RiddleBoardViewModel : ViewModelBase
{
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

    private static int GetAnswer(int choice) => Riddles.GetChoice(RiddleBoard.Current, choice);
}
