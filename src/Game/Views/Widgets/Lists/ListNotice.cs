/*
 * Decides in each late update whether the notice is seen and which picture, sentence and button it
 * has. It reads Status and HasItems afresh each time, so owners only set properties and call
 * nothing. Items hide it whatever the status is. One button serves both retry and the way on.
 */
namespace Drovane.Views;

/// <summary>Says why a list shows nothing: it is on its way, it is empty, or it could not be had.</summary>
public sealed class ListNotice : Widget
{
    // An answer that comes at once must not let the kettle flash up.
    private const float LoadingAfter = 0.3f;

    /// <summary>
    /// Real seconds spent loading without a break. Any other status, or being shown again, sets it
    /// back to 0.
    /// </summary>
    private float _loadingFor;

    [Authored("How far the loading is.")] public LoadStatus Status { get; set; }
    [Authored("Bound to the items, or to their number.")] public bool HasItems { get; set; }
    [Authored("The sentence for an empty list.", Literal = true, IsTextId = true)] public string? EmptyKey { get; set; }
    [Authored("The text of the button that leads to getting some.", Literal = true, IsTextId = true)] public string? WayKey { get; set; }
    [Authored("What that button calls. Left out: there is none.")] public Action? Way { get; set; }
    [Authored("Asks again after a failure. Left out: there is no button.")] public Action? Retry { get; set; }

    [Authored("All that is seen of it.", Required = true)] public Widget? Body { get; init; }
    [Authored("Shows the picture.", Required = true)] public Image? Picture { get; init; }
    [Authored("Shows the sentence.", Required = true)] public Label? Text { get; init; }
    [Authored("The way on.", Required = true)] public Button? Button { get; init; }
    [Authored("The picture while it loads.")] public Sprite? LoadingSprite { get; init; }
    [Authored("The picture of an empty list.")] public Sprite? EmptySprite { get; init; }
    [Authored("The picture after a failure.")] public Sprite? FailedSprite { get; init; }

    /// <summary>
    /// The status is read at the click, not when the handler is added, so the one handler suits
    /// both uses.
    /// </summary>
    protected override void OnCreated() => Button!.Clicked += () => (Status == LoadStatus.Failed ? Retry : Way)?.Invoke();

    protected override void OnEnabled() => _loadingFor = 0f;

    protected override void OnLateUpdate(float seconds)
    {
        // Must be counted before Visible is worked out. With updates 0.2 seconds apart, the first
        // leaves the notice hidden and the second, at 0.4, shows it.
        _loadingFor = Status == LoadStatus.Loading ? _loadingFor + Time.RealDelta : 0f;
        Body!.Visible = !HasItems && (Status != LoadStatus.Loading || _loadingFor >= LoadingAfter);
        if (!Body.Visible)
            return;

        // Rocks the picture up to 6 either way while it loads. Otherwise the time is 0, the sine
        // is 0, and the picture stands straight.
        Picture!.Object.LocalRotation = MathF.Sin(_loadingFor * 7f) * 6f;
        if (Status == LoadStatus.Loading)
            Show(LoadingSprite, "Notice.Loading", null);
        else if (Status == LoadStatus.Failed)
            Show(FailedSprite, "Notice.Failed", Retry is null ? null : "Notice.Retry");
        else
            Show(EmptySprite, EmptyKey ?? "Notice.Empty", Way is null ? null : WayKey);
    }

    /// <summary>
    /// A null or empty way hides the button. For an empty list, that happens when either Way or
    /// WayKey is left out.
    /// </summary>
    private void Show(Sprite? picture, string sentence, string? way)
    {
        Picture!.Sprite = picture;
        Text!.Key = sentence;
        Button!.Visible = !string.IsNullOrEmpty(way);
        if (Button.Visible && Button.GetBelow<Label>() is { } label)
            label.Key = way;
    }
}
