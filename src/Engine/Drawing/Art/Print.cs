namespace Drovane.Engine;

/// <summary>A baked picture in the atlas, or one on its way there.</summary>
internal sealed class Print(PrintKey key)
{
    public readonly PrintKey Key = key;

    /// <summary>Where it lies. What the pieces of a drawing cover counts in its units, from the lower left corner upwards.</summary>
    public PrintPiece[] Pieces = [];

    public bool IsReady;

    /// <summary>Missing in the picture being drawn, not only ordered ahead.</summary>
    public bool IsMissed;

    /// <summary>The pixels while they are being made.</summary>
    public Task<BakedPixels>? Work;
}

/// <summary>The baked pictures of one thing: a drawing, one of its parts, a piece of ground.</summary>
/// <param name="bake">Makes one of them, on any thread.</param>
internal sealed class PrintSet(Func<PrintKey, BakedPixels> bake)
{
    private readonly List<Print> _prints = [];
    private readonly Print? _only;
    private int _generation;

    /// <summary>One that is always ready, since something else draws it.</summary>
    public PrintSet(Print only) : this(static _ => throw new InvalidOperationException("nothing to bake")) => _only = only;

    /// <summary>The picture if it is ready. Otherwise null, and it will be there when the frame is drawn anew.</summary>
    public Print? Find(in PrintKey key)
    {
        if (!Graphics.IsOpen)
            return null;
        if (_only is not null)
            return _only;

        var print = Order(key);
        if (print.IsReady)
            return print;

        print.IsMissed |= !Prints.AreOnlyPrepared;
        return null;
    }

    /// <summary>Has a picture baked that will soon be needed.</summary>
    public void Prepare(in PrintKey key)
    {
        if (Graphics.IsOpen)
            Order(key);
    }

    private Print Order(in PrintKey key)
    {
        if (_generation != Atlas.Generation)
        {
            _prints.Clear();
            _generation = Atlas.Generation;
        }
        foreach (var print in _prints)
            if (print.Key == key)
                return print;

        var made = new Print(key);
        _prints.Add(made);
        Prints.Order(made, bake);
        return made;
    }
}

/// <summary>The pictures being baked on pool threads.</summary>
internal static class Prints
{
    private static readonly List<Print> Ordered = [];

    /// <summary>Whoever asks for a picture now only wants to have it soon.</summary>
    public static bool AreOnlyPrepared { get; set; }

    public static void Order(Print print, Func<PrintKey, BakedPixels> bake)
    {
        print.Work = Task.Run(() => bake(print.Key));
        Ordered.Add(print);
    }

    /// <summary>Takes finished pictures into the atlas.</summary>
    /// <param name="wait">Waits for those that were missed.</param>
    /// <returns>Whether any came that was missed.</returns>
    public static bool Collect(bool wait)
    {
        var any = false;
        for (var i = 0; i < Ordered.Count; i++)
        {
            var print = Ordered[i];
            if (!print.Work!.IsCompleted && !(wait && print.IsMissed))
                continue;

            any |= print.IsMissed;
            Ordered.RemoveAt(i--);
            Finish(print);
        }
        return any;
    }

    public static void Forget() => Ordered.Clear();

    private static void Finish(Print print)
    {
        try
        {
            var baked = print.Work!.GetAwaiter().GetResult();
            print.Pieces = PrintCutter.Place(baked, print.Key.Kind);
        }
        catch (Exception error)
        {
            Log.Error("Prints: a drawing can't be baked", error);
        }
        print.Work = null;
        print.IsReady = true;
    }
}
