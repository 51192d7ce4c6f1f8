namespace Drovane.Screens.Options;

/// <summary>The credits roll past, and close when they are through.</summary>
public sealed class CreditsView : ViewBase<EmptyViewModel>
{
    [Authored("Units a second.")] public float Speed { get; init; } = 50f;
    [Authored("What rolls.", Required = true)] public Widget? CreditsText { get; init; }

    public override void Init()
    {
        base.Init();
        CreditsText!.Top = 0f;
    }

    protected override void OnUpdate(float seconds)
    {
        CreditsText!.Top -= Speed * Time.RealDelta;
        if (!IsOpening && !IsClosing && -CreditsText.Top > CreditsText.Rect.Height)
            Close();
    }
}
