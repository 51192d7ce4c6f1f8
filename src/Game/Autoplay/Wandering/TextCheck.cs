namespace Drovane.Autoplay;

/// <summary>Finds texts that are cut off or lie over one another, as only a long language shows.</summary>
internal sealed class TextCheck
{
    // Lines touch a little without harm, and above and below the letters there is air.
    private const float Harmless = 5f;
    private const float AirAroundLetters = 0.2f;
    private const int LongestWord = 30;

    private HashSet<string> _suspects = [];

    /// <summary>What was wrong now and the last time, so that nothing counts that is only on its way.</summary>
    public IReadOnlyList<string> Look()
    {
        // The page of a tab is a view of its own, above the one that counts as the top.
        var found = Whereabouts.OpenViews.SkipWhile(static view => view != Whereabouts.TopView)
            .Where(static view => view is { IsOpening: false, IsClosing: false }).SelectMany(Faults).ToHashSet();
        var lasting = found.Where(_suspects.Contains).ToList();
        _suspects = found;
        return lasting;
    }

    public static IEnumerable<string> Faults(IViewBase view)
    {
        var labels = Reach.Shown(widget => widget is Label { Shown.Length: > 0 } && widget.Object.IsBelow(view.Object)).Cast<Label>()
            .Select(static label => (Label: label, Area: LettersOf(label))).Where(static one => IsSeen(one.Label, one.Area)).ToList();
        foreach (var (label, _) in labels.Where(static one => one.Label.Overflows && !IsEndless(one.Label)))
            yield return $"{view.ViewName}: cut off: {label.Shown}";
        for (var i = 0; i < labels.Count; i++)
            foreach (var other in labels.Skip(i + 1).Where(other => Touch(labels[i].Area, other.Area)))
                yield return $"{view.ViewName}: one over another: {labels[i].Label.Shown} / {other.Label.Shown}";
    }

    // A field shows only a part of what was typed, and what no language calls a word has to be split somewhere.
    private static bool IsEndless(Label label) =>
        label.GetAbove<TextInput>() is not null || label.Shown.Split(' ').Any(static word => word.Length > LongestWord);

    private static bool Touch(in Box one, in Box other) =>
        Vector2.Min(one.Max, other.Max) - Vector2.Max(one.Min, other.Min) is { X: > Harmless, Y: > Harmless };

    private static Box LettersOf(Label label)
    {
        var scale = label.Area.Size / Vector2.Max(label.Rect.Size, Vector2.One);
        var text = label.TextBox;
        var air = new Vector2(0f, label.Size * AirAroundLetters);
        var least = label.Area.Min + (text.Min + air - label.Rect.Min) * scale;
        var most = label.Area.Min + (text.Max - air - label.Rect.Min) * scale;
        // A field shows only a part of what was typed.
        return label.GetAbove<TextInput>()?.Area is { } field
            ? new(Vector2.Max(least, field.Min), Vector2.Min(most, field.Max))
            : new(least, most);
    }

    // What a list has moved out of its window, or below a row that stays in sight, is read when it comes back.
    private static bool IsSeen(Label label, in Box area)
    {
        var (cell, content) = (label.Object, label.Object);
        for (var o = label.Object.Parent; o is not null; o = o.Parent)
        {
            if (o.Get<Scroll>() is not null && !(IsInCell(area.Min, o, cell) && IsInCell(area.Max, o, cell)))
                return false;

            (cell, content) = (content, o);
        }
        return true;
    }

    private static bool IsInCell(Vector2 point, SceneObject list, SceneObject cell) =>
        Reach.At(point)?.Object is { } hit && (hit == list || hit == cell || hit.IsBelow(cell) || (hit.IsBelow(list) && cell.IsBelow(hit)));
}
