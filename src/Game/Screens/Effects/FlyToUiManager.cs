using System.Globalization;
using Drovane.Kit;
using Drovane.Services;

namespace Drovane.Screens.Effects;

/// <summary>Shows texts that rise from places in the room, and lets rewards fly. It lies over the room and below all displays.</summary>
public sealed partial class FlyToUiManager : Canvas, IFlyToUiManager, IHear<GameEvent>
{
    private const int MostTexts = 80;
    private const float FightRise = 0.3f;

    private readonly FightTextLayout _layout = new();
    private ObjectPool _texts = null!;
    private Action<string>? _onFlyCurrencyArrived;

    [Authored("How each kind of text looks.")] public List<CoreGameTextItem> TextItems { get; init; } = [];
    [Authored("What all of them are copies of.", Required = true)] public SceneObject? FloatingText { get; init; }

    public bool ServiceReady => true;

    public bool DestroyOnReload => true;

    /// <summary>Makes the one of the game. It outlasts all scenes, up to a reload.</summary>
    public static void Create()
    {
        var manager = Assets.Template(nameof(FlyToUiManager))!.Copy();
        manager.Add(new DontDestroyOnLoad()).SetDestroyOnReload();
        ServiceLocator.Register<IFlyToUiManager>(manager.Require<FlyToUiManager>, replace: true);
    }

    public void AddListener(Action<string> callback) => _onFlyCurrencyArrived += callback;

    public void RemoveListener(Action<string> callback) => _onFlyCurrencyArrived -= callback;

    /// <summary>Numbers that were held back for it may go up.</summary>
    public void FlyerArrived(string item)
    {
        Ui.Release(item);
        _onFlyCurrencyArrived?.Invoke(item);
    }

    public void ShowFloatingTextInCoreGame(CoreGameFloatingTextType type, string text, Vector2 position, SceneObject? follow,
        float sizeMultiplier)
    {
        if (FindStyle(type) is not { } style)
            return;

        var amount = 0;
        if (style.AddsUp && follow is not null && int.TryParse(text, CultureInfo.InvariantCulture, out amount)
            && _layout.AddUp(type, follow, amount, out var sum) is { } recent)
        {
            recent.ShowSum(sum, style.Ending);
            return;
        }

        text = style.IsLocalized ? Texts.Get(text) : text;
        var ending = style.IsLocalized ? "" : style.Ending;
        var size = FightTextLayout.Measure(text.Length + ending.Length, style.FontSize * sizeMultiplier, FightRise);
        // In a crowd a hit on an enemy goes untold; everything else is said, wherever.
        var place = _layout.FindPlace(position + style.Offset, follow, size);
        if ((place is null && style.AddsUp) || _texts.Take() is not { } o)
            return;

        var area = place ?? Box.Around(position + style.Offset, size);
        var shown = o.Require<FloatingText>();
        shown.SetColor(style.FillColor, style.OutlineColor);
        shown.SetFontSize(style.FontSize * sizeMultiplier);
        o.Active = true;
        shown.Init(text + ending, area.Center - new Vector2(0f, FightRise / 2f), overrideSeconds: style.Duration);
        shown.RiseStraight(FightRise);
        if (style.StaysAbove)
            shown.FollowTransform(follow);
        _layout.Add(shown, area, type, follow, amount);
        shown.PopFrom(MathF.Max(style.Pop, 1f));
    }

    // Time stands still between two rooms, so the last texts of one would float on in the next.
    void IHear<GameEvent>.Hear(in GameEvent e)
    {
        if (e.Name == "LevelLoaded")
            DropFightTexts();
    }

    public void DropFightTexts() => _layout.Clear();

    public void Reload() { }

    void IService.Destroy() { }

    protected override void OnCreated() => _texts = new ObjectPool(FloatingText!, MostTexts, mayGrow: false, Object);

    private CoreGameTextItem? FindStyle(CoreGameFloatingTextType type)
    {
        foreach (var style in TextItems)
            if (style.Type == type)
                return style;

        return null;
    }
}

/// <summary>How one kind of text over the room looks.</summary>
public sealed class CoreGameTextItem : Definition
{
    [Authored("Whose looks these are.")] public CoreGameFloatingTextType Type { get; init; }
    [Authored("The message is the id of a text.")] public bool IsLocalized { get; init; }
    [Authored("Colour of the letters.")] public Color FillColor { get; init; } = Color.White;
    [Authored("Colour around them.")] public Color OutlineColor { get; init; } = Color.Ink;
    [Authored("How long it is seen.")] public float Duration { get; init; } = 0.7f;
    [Authored("From the place it belongs to.")] public Vector2 Offset { get; init; } = new(0f, 0.9f);
    [Authored("Quick hits on one body make one number.")] public bool AddsUp { get; init; }
    [Authored("Goes along with the body that it belongs to.")] public bool StaysAbove { get; init; }
    [Authored("Height of the letters.")] public int FontSize { get; init; } = 34;
    [Authored("Follows the message.")] public string Ending { get; init; } = "";
    [Authored("Its size at the very beginning.")] public float Pop { get; init; } = 1.4f;
}
