namespace Drovane.Screens.Tutorial;

/// <summary>Hears the press on a button, also one that hides that very button by opening a screen over it.</summary>
public sealed class TutorialButtonPressedListener : IDisposable
{
    private readonly Button _button;
    private readonly Action _pressed;

    public TutorialButtonPressedListener(Button button, Action pressed)
    {
        (_button, _pressed) = (button, pressed);
        button.Clicked += pressed;
    }

    public void Dispose() => _button.Clicked -= _pressed;
}
