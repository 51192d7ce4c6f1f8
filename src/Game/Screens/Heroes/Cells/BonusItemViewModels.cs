namespace Drovane.Screens.Heroes;

/// <summary>What a hero or a pet gains at a certain level or star.</summary>
public abstract class BonusItemViewModel(int step, string text) : ViewModelBase
{
    public int Step { get; } = step;
    public string EffectText { get; } = text;
    public string? SecondText { get; init; }
    public string? Tooltip { get; init; }

    public abstract bool IsCompleted { get; }
    public abstract bool IsStar { get; }
    public bool IsLocked => !IsCompleted;
    public string Text => SecondText is null ? EffectText : $"{EffectText}<br><color=#ffe08a>{SecondText}</color>";
}

public sealed class PromotionBonusItemViewModel : BonusItemViewModel
{
    private readonly StarredItemViewModel _owner;

    /// <summary>The bonus comes with leaving the level of its row.</summary>
    public PromotionBonusItemViewModel(StarredItemViewModel owner, int rowLevel, string text, string? forAll) : base(rowLevel + 1, text)
    {
        _owner = owner;
        SecondText = forAll;
    }

    public int LockedLevel => Step;
    public override bool IsCompleted => _owner.Level >= LockedLevel;
    public override bool IsStar => false;
}

public sealed class StarPromotionBonusItemViewModel(StarredItemViewModel owner, int stars, string text) : BonusItemViewModel(stars, text)
{
    public override bool IsCompleted => owner.Owned?.Stars >= Step;
    public override bool IsStar => true;
}
