namespace Drovane.Run.Hud;

/// <summary>A number beside a picture, in a box of its own.</summary>
public sealed class HudCounter : Component
{
    [Authored("The number.", Required = true)] public Counter? Amount { get; init; }
    [Authored("A text in place of the number.")] public Label? Text { get; init; }
    [Authored("What is counted.", Required = true)] public Image? Icon { get; init; }

    public bool IsShown
    {
        get => Object.Active;
        set => Object.Active = value;
    }

    public void Show(long amount)
    {
        Amount!.UpSeconds = Amount.DownSeconds = 0f;
        Amount.Value = amount;
    }

    public void Show(string text)
    {
        Amount!.Visible = false;
        if (Text is null)
            return;

        Text.Visible = true;
        Text.Text = text;
    }

    public void CountTo(long amount, float seconds)
    {
        IsShown |= amount != 0;
        Amount!.UpSeconds = seconds;
        Amount.Value = amount;
    }
}
