namespace Drovane.Engine;

public static partial class Machine
{
    private static string _ownClipboard = "";

    /// <summary>The text to copy and paste. Headless runs have one of their own.</summary>
    public static string Clipboard
    {
        get => Graphics.IsOpen ? Sdl.Clipboard : _ownClipboard;
        set
        {
            if (Graphics.IsOpen)
                Sdl.Clipboard = value;
            else
                _ownClipboard = value;
        }
    }
}
