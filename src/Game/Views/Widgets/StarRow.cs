namespace Drovane.Views;

/// <summary>Shows a number as a row of pictures below it, such as stars. Beyond their count they begin again in the highest form.</summary>
public sealed class StarRow : Component
{
    private readonly List<Image> _images = [];

    [Authored("How many are reached.")]
    public int Value
    {
        get;
        set
        {
            field = value;
            Show();
        }
    }

    [Authored("One not reached. Without it only those reached are shown.")] public Sprite? Empty { get; init; }
    [Authored("One reached.", Required = true)] public Sprite? Filled { get; init; }
    [Authored("One reached a second time.")] public Sprite? SuperFilled { get; init; }

    protected override void OnEnabled() => Show();

    private void Show()
    {
        if (Object is not { IsTemplate: false })
            return;

        if (_images.Count == 0)
            Object.GetAllBelow(_images, inactive: true);
        for (var i = 0; i < _images.Count; i++)
        {
            _images[i].Sprite = i < Value - _images.Count && SuperFilled is not null ? SuperFilled : i < Value ? Filled : Empty;
            _images[i].Visible = _images[i].Sprite is not null;
        }
    }
}
