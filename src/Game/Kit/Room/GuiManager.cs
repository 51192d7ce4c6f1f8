namespace Drovane.Kit;

/// <summary>The displays around the room.</summary>
[Order(-450)]
public class GuiManager : Component
{
    public static GuiManager? Instance { get; private set; }

    [Authored("Everything that disappears with the displays.")] public SceneObject? HudRoot { get; init; }

    [Authored("Shows the points.")] public Label? PointsText { get; init; }

    [Authored("Seen while time runs slower.")] public SceneObject? TimeSplash { get; init; }

    public virtual void SetHUDActive(bool isActive) => Switch(HudRoot, isActive);

    public void SetTimeSplash(bool isActive) => Switch(TimeSplash, isActive);

    /// <summary>After the points have changed.</summary>
    public virtual void RefreshPoints()
    {
        if (PointsText is not null && GameManager.Instance is { } game)
            PointsText.Text = game.Points.ToString("N0");
    }

    protected override void OnCreated() => Instance = this;

    protected override void OnStart() => RefreshPoints();

    protected override void OnDestroyed()
    {
        if (Instance == this)
            Instance = null;
    }

    private static void Switch(SceneObject? o, bool isActive)
    {
        if (o is not null)
            o.Active = isActive;
    }
}
