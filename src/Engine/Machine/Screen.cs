namespace Drovane.Engine;

/// <summary>The picture the player sees: how large it is and how it lies in the window.</summary>
public static class Screen
{
    /// <summary>Height of every canvas, whatever the window.</summary>
    public const float CanvasHeight = 1080f;

    /// <summary>Narrower windows get bars above and below instead of a narrower canvas.</summary>
    public const float LeastCanvasWidth = 1920f;

    /// <summary>Wider windows get bars at the sides: no place and no room is drawn any further.</summary>
    public const float MostCanvasWidth = 2880f;

    private static Task _saving = Task.CompletedTask;
    private static Vector2 _size = new(LeastCanvasWidth, CanvasHeight);

    /// <summary>Pixels of the window.</summary>
    public static Vector2 Size
    {
        get => _size;
        internal set
        {
            if (value.X >= 1f && value.Y >= 1f)
                _size = value;
        }
    }

    /// <summary>Fills the whole display, without a frame.</summary>
    public static bool Fullscreen { get; set; }

    /// <summary>The most pictures a second. The game itself always runs at 60 steps.</summary>
    public static int FrameCap { get; set; } = 60;

    /// <summary>The part of the window that is drawn on, in pixels from the upper left; the rest are bars.</summary>
    public static Box View
    {
        get
        {
            var height = MathF.Min(_size.Y, MathF.Round(_size.X * CanvasHeight / LeastCanvasWidth));
            var width = MathF.Min(_size.X, MathF.Round(height * MostCanvasWidth / CanvasHeight));
            var above = MathF.Floor((_size.Y - height) / 2f);
            var beside = MathF.Floor((_size.X - width) / 2f);
            return new(beside, above, beside + width, above + height);
        }
    }

    /// <summary>Pixels for one canvas unit.</summary>
    public static float PixelsPerUnit => View.Height / CanvasHeight;

    /// <summary>Size of a canvas that fills the screen.</summary>
    public static Vector2 CanvasSize => new(View.Width / PixelsPerUnit, CanvasHeight);

    /// <summary>Saves the picture shown last as a PNG file. Without a window nothing is saved.</summary>
    public static void Save(string file)
    {
        if (!Graphics.IsOpen)
            return;

        var (width, height, pixels) = Graphics.ReadScreen();
        var writing = Task.Run(() => PngFile.Write(file, width, height, pixels));
        writing.WrapErrors();
        _saving = Task.WhenAll(_saving, writing);
    }

    /// <summary>Waits for the pictures that are still being written.</summary>
    internal static void FinishSaving() => Task.WaitAny(_saving);

    /// <summary>From the window's pixels, counted from the upper left, to canvas units from the lower left.</summary>
    public static Vector2 ToCanvas(Vector2 pixel)
    {
        var view = View;
        return new Vector2(pixel.X - view.Left, view.Top - pixel.Y) / PixelsPerUnit;
    }
}
