using System.Runtime.InteropServices;

namespace Drovane.Engine;

public static partial class Machine
{
    private static string _ownClipboard = "";

    /// <summary>The text to copy and paste. Headless runs have one of their own.</summary>
    public static string Clipboard
    {
        get => Graphics.IsOpen ? SystemClipboard.Get() : _ownClipboard;
        set
        {
            if (Graphics.IsOpen)
                SystemClipboard.Set(value);
            else
                _ownClipboard = value;
        }
    }

    // The window library comes with the program under another file name on each system.
    private static unsafe class SystemClipboard
    {
        private static readonly nint Library = NativeLibrary.Load(
            OperatingSystem.IsWindows() ? "SDL2.dll" : OperatingSystem.IsMacOS() ? "libSDL2.dylib" : "libSDL2-2.0.so.0",
            typeof(Machine).Assembly, null);

        private static readonly delegate* unmanaged[Cdecl]<byte*> GetText =
            (delegate* unmanaged[Cdecl]<byte*>)NativeLibrary.GetExport(Library, "SDL_GetClipboardText");

        private static readonly delegate* unmanaged[Cdecl]<byte*, int> SetText =
            (delegate* unmanaged[Cdecl]<byte*, int>)NativeLibrary.GetExport(Library, "SDL_SetClipboardText");

        private static readonly delegate* unmanaged[Cdecl]<void*, void> Free =
            (delegate* unmanaged[Cdecl]<void*, void>)NativeLibrary.GetExport(Library, "SDL_free");

        public static string Get()
        {
            var text = GetText();
            var copy = Marshal.PtrToStringUTF8((nint)text) ?? "";
            Free(text);
            return copy;
        }

        public static void Set(string text)
        {
            var copy = Marshal.StringToCoTaskMemUTF8(text);
            _ = SetText((byte*)copy);
            Marshal.FreeCoTaskMem(copy);
        }
    }
}
