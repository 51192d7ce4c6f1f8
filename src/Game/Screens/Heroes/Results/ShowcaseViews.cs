namespace Drovane.Screens.Heroes;

/// <summary>A drum roll, then the news. A press cuts the roll short, and closing does too, so nothing that was asked for is lost.</summary>
public abstract class ShowcaseView : ViewBase<ShowcaseViewModel>
{
    private const float RollSeconds = 0.45f;

    private double _revealAt;

    [Authored("Thrown at the reveal.")] public Particles? Confetti { get; init; }

    public override void OnOpen()
    {
        base.OnOpen();
        _revealAt = Time.Real + RollSeconds;
        Audio.Play(Context!.Sound + "InProgress");
    }

    public override void Close(bool closedWithCloseButton)
    {
        Context?.Reveal();
        base.Close(closedWithCloseButton);
    }

    public void OnContinueClick()
    {
        if (Context!.IsRevealed)
            Close();
        else
            Reveal();
    }

    protected override void OnUpdate(float seconds)
    {
        base.OnUpdate(seconds);
        if (Context is { IsRevealed: false } && Time.Real >= _revealAt)
            Reveal();
    }

    private void Reveal()
    {
        Context!.Reveal();
        if (Context.IsRefused)
        {
            Close();
            return;
        }

        UpdateBindings();
        Audio.Play(Context.Sound + "Pop");
        Confetti?.Play();
        GetBelow<CharacterUiLoader>()?.Cheer();
    }
}

public sealed class CharacterUpgradeResultView : ShowcaseView;

public sealed class CharacterUpgradeStarResultView : ShowcaseView;

public sealed class PetUpgradeResultView : ShowcaseView;

public sealed class PetUpgradeStarResultView : ShowcaseView;

public sealed class UnlockCharacterView : ShowcaseView;

public sealed class UnlockPetView : ShowcaseView;

public sealed class UnlockSkinView : ShowcaseView;
