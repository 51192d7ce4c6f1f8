namespace Drovane.Run.Hud;

/// <summary>Shows one notice at a time in a banner. The more important ones go first, and send away what is on screen.</summary>
public sealed class CoreGameNotifications : Component, ICoreGameNotifications
{
    private const float AppearSeconds = 0.4f;

    private readonly List<NotificationTextItem> _notifications = [];

    [Authored("The banner.", Required = true)] public Widget? Container { get; init; }
    [Authored("The first line.", Required = true)] public Label? TitleLabel { get; init; }
    [Authored("The second line.", Required = true)] public Label? TextLabel { get; init; }
    [Authored("Seconds for notices without a time of their own.")] public float TimeToShow { get; init; } = 3f;
    [Authored("Seconds in which a notice leaves.")] public float HideDuration { get; init; } = 0.3f;
    [Authored("Colour of what golden pigs do.")] public Color GoldenPigTextColor { get; init; } = new(1f, 0.8f, 0f);

    public bool IsBusy => _notifications.Count > 0;

    public bool ServiceReady => true;

    public bool DestroyOnReload => true;

    public void AddInfo(string title, string text, int priority, float seconds) => Add(Color.White, title, text, priority, seconds);

    public void AddInfoGoldenPig(string title, string text, int priority, float seconds) =>
        Add(GoldenPigTextColor, title, text, priority, seconds);

    public void Reset()
    {
        _notifications.Clear();
        Clear();
    }

    public void Reload() { }

    public void Destroy() { }

    protected override void OnEnabled()
    {
        ServiceLocator.Register<ICoreGameNotifications>(() => this, replace: true);
        Reset();
    }

    protected override void OnDisabled()
    {
        // The next room's banner may be there already.
        if (ServiceLocator.Get<ICoreGameNotifications>() == this)
            ServiceLocator.Remove<ICoreGameNotifications>();
    }

    protected override void OnUpdate(float seconds)
    {
        // Below a popup it would only be a blur of letters.
        Container!.Alpha = S.PauseService is { IsGamePaused: true } ? 0f : 1f;
        if (_notifications is not [var first, ..])
            return;

        if (first.State == NotificationTextItem.ItemState.NotShown)
        {
            Show(first);
            return;
        }

        first.SecondsLeft -= seconds;
        if (first.SecondsLeft > 0f)
            return;

        if (first.State == NotificationTextItem.ItemState.Showing)
            Hide(first);
        else
        {
            _notifications.RemoveAt(0);
            Clear();
        }
    }

    private void Add(Color color, string title, string text, int priority, float seconds)
    {
        var item = new NotificationTextItem(title, text, color, priority) { SecondsLeft = seconds > 0f ? seconds : TimeToShow };
        var index = _notifications.FindIndex(other => other.Priority < priority);
        if (index == 0 && _notifications[0].State == NotificationTextItem.ItemState.Showing)
            Hide(_notifications[0]);
        _notifications.Insert(index < 0 ? _notifications.Count : index, item);
    }

    private void Show(NotificationTextItem item)
    {
        (TitleLabel!.Text, TitleLabel.Color) = (item.Title, item.Color);
        (TextLabel!.Text, TextLabel.Color, TextLabel.Visible) = (item.Text, item.Color, item.Text != "");
        Scale(1f, AppearSeconds).Ease(Ease.InOutCubic);
        (item.State, item.SecondsLeft) = (NotificationTextItem.ItemState.Showing, item.SecondsLeft + AppearSeconds);
    }

    private void Hide(NotificationTextItem item)
    {
        (item.State, item.SecondsLeft) = (NotificationTextItem.ItemState.Hiding, HideDuration);
        Scale(0f, HideDuration);
    }

    private void Clear()
    {
        TitleLabel!.Text = TextLabel!.Text = "";
        Scale(0f, 0f);
        Container!.Object.LocalScale = Vector2.Zero;
    }

    private Tween Scale(float to, float seconds)
    {
        Tween.KillAll(Container!.Object);
        return Tween.Scale(Container.Object, to, seconds);
    }
}

/// <summary>A notice that waits, is seen, or is leaving.</summary>
internal sealed class NotificationTextItem(string title, string text, Color color, int priority)
{
    public enum ItemState
    {
        NotShown = 0,
        Showing = 1,
        Hiding = 2,
    }

    public ItemState State { get; set; }

    public string Title { get; } = title;

    public string Text { get; } = text;

    public Color Color { get; } = color;

    public int Priority { get; } = priority;

    /// <summary>Until it is shown, how long it will be.</summary>
    public float SecondsLeft { get; set; }
}
