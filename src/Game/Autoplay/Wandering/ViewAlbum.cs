namespace Drovane.Autoplay;

/// <summary>Saves one picture of each view, named after it, once it has come to rest.</summary>
internal sealed class ViewAlbum(string folder)
{
    private const double SecondsOfRest = 0.6d;
    // Some never stop moving, and some are gone after a few seconds.
    private const double MostSecondsToWait = 3d;

    private readonly HashSet<string> _saved = [];
    private IViewBase? _sitter;
    private double _since;
    private double _lastMoved;
    private Vector2 _pose;

    /// <summary>A view is on top that has no picture yet.</summary>
    public bool IsWaiting => NextSitter() is not null;

    /// <summary>Right after a picture was drawn.</summary>
    public void Look()
    {
        var view = NextSitter();
        if (view != _sitter)
            (_sitter, _since) = (view, Time.Real);
        if (view is null)
            return;

        var pose = Reach.Shown(widget => widget.Object.IsBelow(view.Object)).Aggregate(Vector2.Zero, (sum, one) => sum + one.Area.Min);
        if (view.IsOpening || _since == Time.Real || Vector2.Distance(pose, _pose) > 1f)
            (_pose, _lastMoved) = (pose, Time.Real);
        if (Time.Real - _lastMoved < SecondsOfRest && Time.Real - _since < MostSecondsToWait)
            return;

        _saved.Add(view.ViewName);
        Screen.Save(Path.Combine(folder, view.ViewName + ".png"));
    }

    // The top view, and the tabs and bars that were opened over it.
    private IViewBase? NextSitter() => Whereabouts.OpenViews.SkipWhile(static view => Whereabouts.TopView is { } top && view != top)
        .FirstOrDefault(view => !view.IsClosing && view.Object.ActiveInScene && !_saved.Contains(view.ViewName));
}
