namespace Drovane.Views;

/// <summary>A row of colours, of which one is chosen.</summary>
public sealed class SwatchSelector : Component
{
    [Authored("One for each colour.")] public List<Toggle> SwatchEntries { get; init; } = [];

    public int SelectedIndex { get; private set; }

    public void Configure(int selectedIndex)
    {
        if (SwatchEntries.Count == 0)
            return;

        Show();
        SetSelected(Math.Clamp(selectedIndex, 0, SwatchEntries.Count - 1));
    }

    public void SetSelected(int index)
    {
        SelectedIndex = index;
        for (var i = 0; i < SwatchEntries.Count; i++)
            SwatchEntries[i].SetQuietly(i == index);
    }

    public void Show() => Require<Widget>().Visible = true;

    public void Hide() => Require<Widget>().Visible = false;

    protected override void OnCreated()
    {
        foreach (var (index, swatch) in SwatchEntries.Index())
            swatch.Clicked += () => SetSelected(index);
    }
}
