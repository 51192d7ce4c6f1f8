namespace Drovane.Screens.Tutorial;

/// <summary>
/// Shades the screen but for one thing, points at it and says a sentence. It never holds the player: it steps aside for whatever
/// opens over that thing, and the tutorial ends when the thing is gone or the player skips.
/// </summary>
public sealed class TutorialUi : Canvas
{
    private const float FrameGap = 14f;
    private const float ArrowSize = 100f;
    private const float ArrowRoom = 150f;
    private const float TextGap = 60f;
    private const float ScreenMargin = 50f;
    private const float FadeSeconds = 0.2f;
    private const float SecondsToMiss = 1f;

    private TutorialHint? _hint;
    private IViewBase? _view;
    private Widget? _selectedBefore;
    private float _missedSeconds;
    private bool _isSkipping;

    [Authored("All that is seen.", Required = true)] public Widget? Sheet { get; init; }
    [Authored("Left of, right of, below and above the target.")] public List<Widget> Shades { get; init; } = [];
    [Authored("The frame around the target.", Required = true)] public Widget? Highlight { get; init; }
    [Authored("Drawn pointing down.", Required = true)] public Widget? Arrow { get; init; }
    [Authored("Radians a second.")] public float ArrowSpeed { get; init; } = 5f;
    [Authored("How far the arrow bobs.")] public float ArrowMovementSize { get; init; } = 15f;
    [Authored("Holds the text.", Required = true)] public Widget? TextBoxContainer { get; init; }
    [Authored("The sentence.", Required = true)] public Label? TextBoxText { get; init; }
    [Authored("Goes on.", Required = true)] public Button? TapToContinue { get; init; }
    [Authored("Ends the tutorial.", Required = true)] public Button? Skip { get; init; }

    public bool IsCovering => _hint is not null && Sheet!.Visible;

    /// <summary>Another view lies over it. The top bar counts as part of the screen below it.</summary>
    public static bool IsCovered(Widget target)
    {
        if (S.ViewManager.GetTopView() is not { } top || target.Object.IsBelow(top.Object))
            return false;

        var home = target.Object.GetAbove<IViewBase>()?.GetTopLevelView();
        return home is not { ViewType: ViewType.MainViewOverlay or ViewType.TabContent } || home.Order < top.Order;
    }

    public void Show(TutorialHint hint)
    {
        _hint = hint;
        _view = hint.Target?.Object.GetAbove<IViewBase>()?.GetTopLevelView() ?? S.ViewManager.GetTopView();
        _missedSeconds = 0f;
        Object.Active = true;
        Sheet!.Visible = false;
        Highlight!.Visible = hint.Target is not null;
        Highlight.Touchable = !hint.IsPressable && !hint.LetsPress;
        Arrow!.Visible = hint.IsPressable;
        TextBoxContainer!.Visible = hint.TextId != "";
        TextBoxText!.Key = hint.TextId == "" ? null : hint.TextId;
        TapToContinue!.Visible = hint.OnTap is not null;
    }

    public void Hide()
    {
        // The lesson chose that button, not the player.
        if (_hint is { IsPressable: true })
            _view?.ForgetFocus();
        _hint = null;
        if (Ui.Selected?.Canvas == this)
            Ui.Selected = _selectedBefore;
        Object.Active = false;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        TapToContinue!.Clicked += GoOn;
        Skip!.Clicked += EndTutorial;
    }

    protected override void OnClick(PointerEvent e) => GoOn();

    protected override void OnUpdate(float seconds)
    {
        if (_hint is not { } hint)
            return;

        var isThere = hint.Target is null || (hint.Target.Exists() && hint.Target.Object.ActiveInScene);
        var isBuried = _view is { IsOpen: true } && (hint.Target is { } target ? IsCovered(target) : S.ViewManager.GetTopView() != _view);
        _missedSeconds = isThere || isBuried ? 0f : _missedSeconds + Time.RealDelta;
        var isShown = isThere && !isBuried && !S.ViewManager.IsAnyViewOpening();
        if (isShown && !Sheet!.Visible)
            Appear(hint);
        Sheet!.Visible = isShown;
        Sheet.Alpha = MathF.Min(1f, Sheet.Alpha + Time.RealDelta / FadeSeconds);
        if (isShown)
            Arrange(hint);
        // A click beside it has let go of what the Enter key would press.
        if (isShown && Ui.Selected is null)
            Ui.Selected = FocusOf(hint);

        if (Input.WentDown("Back"))
            _isSkipping = isShown;
        if (_missedSeconds > SecondsToMiss || (_isSkipping && Input.WentUp("Back")))
            EndTutorial();
    }

    private static void Put(Widget widget, Box place)
    {
        widget.Left = place.Left;
        widget.Bottom = place.Bottom;
        widget.Width = MathF.Max(0f, place.Width);
        widget.Height = MathF.Max(0f, place.Height);
    }

    // A press that was meant for the screen before must not take the text away unread.
    private void GoOn()
    {
        if (Sheet!.Alpha >= 1f)
            _hint?.OnTap?.Invoke();
    }

    private void EndTutorial()
    {
        _isSkipping = false;
        if (_hint is { IsPressable: true } hint && Ui.Selected == hint.Target)
            Ui.Selected = _selectedBefore;
        S.TutorialManager?.ForceEndTutorial();
    }

    private void Appear(TutorialHint hint)
    {
        Sheet!.Alpha = 0f;
        Sheet.Visible = true;
        S.TooltipManager?.HideTooltip();
        if (Ui.Selected?.Canvas != this)
            _selectedBefore = Ui.Selected;
        if (hint.IsPressable)
            hint.Target!.Object.GetAbove<Scroll>()?.Show(hint.Target);
        Ui.Selected = FocusOf(hint);
    }

    private Widget? FocusOf(TutorialHint hint) => hint.IsPressable ? hint.Target : TapToContinue;

    private void Arrange(TutorialHint hint)
    {
        var screen = Screen.CanvasSize;
        var hole = hint.Target?.Area.Grown(FrameGap) ?? Box.Around(screen / 2f, Vector2.Zero);

        // On whole pixels, or a seam would show between the shades.
        var pixel = 1f / Screen.PixelsPerUnit;
        hole = new(Vector2.Round(hole.Min / pixel) * pixel, Vector2.Round(hole.Max / pixel) * pixel);
        Put(Shades[0], new(0f, 0f, hole.Left, screen.Y));
        Put(Shades[1], new(hole.Right, 0f, screen.X, screen.Y));
        Put(Shades[2], new(hole.Left, 0f, hole.Right, hole.Bottom));
        Put(Shades[3], new(hole.Left, hole.Top, hole.Right, screen.Y));
        Put(Highlight!, hole);

        var edge = hint.ForcedEdge ?? Edges.Parse(hint.Alignment) ?? Edges.For(hole.Center, screen);
        var bob = ArrowMovementSize * MathF.Sin((float)(Time.Real * ArrowSpeed % MathF.Tau));
        Put(Arrow!, Box.Around(hole.Center + edge.Outwards() * (hole.Size / 2f + new Vector2(ArrowRoom / 2f + bob)), new(ArrowSize)));
        Arrow!.Object.LocalRotation = edge.ArrowTurn();
        AlignText(hint, hole, edge);
    }

    private void AlignText(TutorialHint hint, Box hole, Edge edge)
    {
        var screen = Screen.CanvasSize;
        var half = TextBoxContainer!.Rect.Size / 2f;
        var place = hint.Alignment == "TopScreen" ? screen / 2f + new Vector2(0f, screen.Y / 3f)
            : hint.Alignment == "Center" || hint.Target is null ? screen / 2f
            : hole.Center + edge.Outwards() * (hole.Size / 2f + half + new Vector2(hint.IsPressable ? ArrowRoom : TextGap));
        var room = half + new Vector2(ScreenMargin);
        place = Vector2.Clamp(place, room, screen - room) - screen / 2f;
        (TextBoxContainer.X, TextBoxContainer.Y) = (place.X, place.Y);
    }
}
