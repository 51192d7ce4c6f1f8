namespace Drovane.Screens.Run;

/// <summary>A row of lamps, every other one lit. They change places, faster while the reels spin.</summary>
public sealed class Bulbs : Component
{
    private readonly List<Image> _bulbs = [];
    private float _left;
    private bool _isOdd;

    [Authored("A lamp that is on.", Required = true)] public Sprite? Lit { get; init; }
    [Authored("One that is off.", Required = true)] public Sprite? Dark { get; init; }
    [Authored("Seconds between two changes.")] public float Seconds { get; init; } = 0.6f;
    [Authored("Whose spinning makes them hurry.")] public WidgetSimpleSlotMachine? Machine { get; init; }
    [Authored("Begins the other way round.")] public bool IsOdd { get; init; }

    protected override void OnEnabled()
    {
        _bulbs.Clear();
        Object.GetAllBelow(_bulbs, inactive: false);
        _isOdd = IsOdd;
        Show();
    }

    protected override void OnUpdate(float seconds)
    {
        _left -= Time.RealDelta * (Machine is { IsStopped: false } ? 5f : 1f);
        if (_left > 0f)
            return;

        _left = Seconds;
        _isOdd = !_isOdd;
        Show();
    }

    private void Show()
    {
        for (var i = 0; i < _bulbs.Count; i++)
            _bulbs[i].Sprite = (i & 1) == 0 == _isOdd ? Dark : Lit;
    }
}
