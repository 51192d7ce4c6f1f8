namespace Drovane.Autoplay;

/// <summary>Marks the button that goes on with a screen. The bot presses it.</summary>
public sealed class MainButton : Component
{
    private static readonly List<MainButton> Shown = [];

    /// <summary>The one on top, if it can be pressed.</summary>
    internal static Button? Find()
    {
        for (var i = Shown.Count - 1; i >= 0; i--)
            if (Shown[i].Get<Button>() is { Can: true } button)
                return button;

        return null;
    }

    protected override void OnEnabled() => Shown.Add(this);

    protected override void OnDisabled() => Shown.Remove(this);
}
