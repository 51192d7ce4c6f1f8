namespace Drovane.Screens.Heroes;

/// <summary>One column of a tree: a skill or two, and the pipes to its neighbours.</summary>
public sealed class SkillTreeLevelItemViewModel(SkillTreeItemViewModel item1, SkillTreeItemViewModel? item2) : ViewModelBase
{
    public SkillTreeItemViewModel Item1 { get; } = item1;
    public SkillTreeItemViewModel? Item2 { get; } = item2;
    public SkillTreeLevelItemViewModel? Previous { get; set; }
    public SkillTreeLevelItemViewModel? Next { get; set; }

    public bool Has2Items => Item2 is not null;
    public SkillTreeItemViewModel? Middle => Has2Items ? null : Item1;
    public SkillTreeItemViewModel? Upper => Has2Items ? Item1 : null;
    public int StarNeeded => Item1.Row.StarNeeded;
    public bool LacksStars => !Item1.HasStars;

    // Two skills that follow two others have a pipe each. All else is joined in the middle.
    public bool PairIn => Has2Items && Previous is { Has2Items: true };
    public bool PairOut => Has2Items && Next is { Has2Items: true };
    public bool MiddleIn => Previous is not null && !PairIn;
    public bool MiddleOut => Next is not null && !PairOut;
    public bool Fork => Has2Items && (MiddleIn || MiddleOut);
    public Color PipeIn => Item2 is { CanLearnOrLearned: true } ? Item2.PipeIn : Item1.PipeIn;
    public Color PipeOut => Item2 is { Learned: true } ? Item2.PipeOut : Item1.PipeOut;
}
