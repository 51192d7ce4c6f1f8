/*
 * Holds a list of texts and an index into it, and shows the text at that index. The setters of
 * Items and Index both end in Show, which redraws the label and the two arrows. Clicks go through
 * Choose, which wraps or refuses the step and then tells Changed and OnSelectionChanged; setting
 * Index from code redraws without telling them. SetNumbers also keeps the numbers behind the
 * texts, for GetSelectedNumber and SetSelectedNumber.
 */
namespace Drovane.Views;

/// <summary>One text out of a list, chosen by two buttons.</summary>
public class LeftRightSelector : Component
{
    private IReadOnlyList<string> _items = [];
    /// <summary>
    /// Runs parallel to the items after SetNumbers. Setting Items or calling SetYesNoOptions
    /// doesn't touch it, so the number methods are meant for lists made by SetNumbers.
    /// </summary>
    private IReadOnlyList<int> _numbers = [];
    private int _defaultIndex;

    [Authored("Shows the chosen text.")] public Label? OptionText { get; init; }
    [Authored("Hidden at the first item, unless it goes round.")] public Button? LeftButton { get; init; }
    [Authored("Hidden at the last item, unless it goes round.")] public Button? RightButton { get; init; }
    [Authored("After the last item comes the first.")] public bool AllowCircularSelection { get; set; } = true;
    [Authored("The text's colour when the choice isn't the usual one.")] public Color? ColorIfNotDefault { get; init; }
    [Authored("What a choice calls. The view reads the index.")] public Action? Changed { get; set; }

    [Authored("What can be chosen.")]
    public IReadOnlyList<string> Items
    {
        get => _items;
        set
        {
            _items = value ?? [];
            Show();
        }
    }

    [Authored("Which one is chosen, counted from 0.")]
    public int Index
    {
        get;
        set
        {
            field = value;
            Show();
        }
    }

    /// <summary>The player has chosen.</summary>
    public event Action<int>? OnSelectionChanged;

    /// <summary>
    /// Relies on SetYesNoOptions putting Yes first.
    /// </summary>
    public bool IsYes => Index == 0;

    public void SetLocalizedItems(params string[] textIds) => Items = [.. textIds.Select(id => Texts.Get(id))];

    /// <summary>Every number of a range, each with a text behind it.</summary>
    public void SetNumbers(int fromInclusive, int toInclusive, int step = 1, string textToAppend = "", int defaultIndex = 0)
    {
        _numbers = [.. Enumerable.Range(0, Math.Max(0, (toInclusive - fromInclusive + 1) / Math.Max(1,
            step))).Select(i => fromInclusive + i * step)];
        Items = [.. _numbers.Select(number => number + textToAppend)];
        // The default is assigned before Index, so the redraw in Index's setter already compares
        // with the new default.
        Index = _defaultIndex = defaultIndex;
    }

    public void SetYesNoOptions(bool defaultValue)
    {
        SetLocalizedItems("Button.Yes", "Button.No");
        Index = _defaultIndex = defaultValue ? 0 : 1;
    }

    /// <summary>
    /// Throws if Index lies outside the numbers, as it does when the list is empty.
    /// </summary>
    public int GetSelectedNumber() => _numbers[Index];

    /// <summary>The first one, if the number can't be chosen.</summary>
    public void SetSelectedNumber(int number) => Index = Math.Max(0, _numbers.ToList().IndexOf(number));

    public void ResetToDefault() => Index = _defaultIndex;

    public void OnClickLeft() => Choose(Index - 1);

    public void OnClickRight() => Choose(Index + 1);

    protected override void OnEnabled()
    {
        if (LeftButton is not null)
            LeftButton.Clicked += OnClickLeft;
        if (RightButton is not null)
            RightButton.Clicked += OnClickRight;
        Show();
    }

    /// <summary>
    /// Undoes OnEnabled. Otherwise each time it is shown again would add a handler, and one click
    /// would move several steps.
    /// </summary>
    protected override void OnDisabled()
    {
        if (LeftButton is not null)
            LeftButton.Clicked -= OnClickLeft;
        if (RightButton is not null)
            RightButton.Clicked -= OnClickRight;
    }

    private void Choose(int index)
    {
        if (_items.Count == 0 || (!AllowCircularSelection && (index < 0 || index >= _items.Count)))
            return;

        // Adding the count keeps a step left of 0 from going negative. With 3 items, -1 becomes 2
        // and 3 becomes 0.
        Index = (index + _items.Count) % _items.Count;
        Changed?.Invoke();
        OnSelectionChanged?.Invoke(Index);
    }

    private void Show()
    {
        // The setters can run before there is an Object, and on a template; neither is drawn.
        if (Object is not { IsTemplate: false })
            return;

        if (OptionText.Exists())
        {
            // Index isn't clamped when Items shrinks, so an index outside the list shows an empty
            // text instead of throwing.
            OptionText.Text = Index >= 0 && Index < _items.Count ? _items[Index] : "";
            if (ColorIfNotDefault is { } color)
                OptionText.Color = Index == _defaultIndex ? Color.White : color;
        }
        if (LeftButton.Exists())
            LeftButton.Visible = AllowCircularSelection || Index > 0;
        if (RightButton.Exists())
            RightButton.Visible = AllowCircularSelection || Index + 1 < _items.Count;
    }
}

/// <summary>The same on a single button, which shows the next one at each press.</summary>
public sealed class ButtonItemSelector : LeftRightSelector
{
    /// <summary>
    /// The step obeys AllowCircularSelection too: with it off, presses at the last item do nothing.
    /// </summary>
    protected override void OnClick(PointerEvent e) => OnClickRight();
}
