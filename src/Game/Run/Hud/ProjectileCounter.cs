namespace Drovane.Run.Hud;

/// <summary>Shows beside the frame rate how many shots are in the air: all, the player's and the enemies'.</summary>
public sealed class ProjectileCounter : Component
{
    private const int MostShown = 1500;
    private const float Width = 120f;

    private static readonly string[] Names = ["AP", "PP", "EP"];

    private readonly List<(Label Text, string[] Numbers)> _columns = [];
    private ProjectileCalculator _calculator = null!;

    public static ProjectileCalculator? Calculator => FpsCounter.Current?.Get<ProjectileCalculator>();

    /// <summary>Where the environment shows the frame rate.</summary>
    public static void Create()
    {
        if (FpsCounter.Current is { } fps && Calculator is null)
            fps.Object.Add(new ProjectileCounter { _calculator = fps.Object.Add(new ProjectileCalculator()) });
    }

    // The texts are prepared, so that showing them allocates nothing.
    protected override void OnCreated()
    {
        foreach (var (i, name) in Names.Index())
        {
            var text = CornerText.Add(Object, Width, panel => (panel.Top, panel.X) = (0f, Width * (i + 0.75f)));
            _columns.Add((text, [.. Enumerable.Range(0, MostShown).Select(number => $"{name} {number}")]));
        }
    }

    protected override void OnUpdate(float seconds)
    {
        ReadOnlySpan<int> counts = [_calculator.CurrentLiveProjectiles, _calculator.PlayerProjectiles, _calculator.EnemyProjectiles];
        for (var i = 0; i < counts.Length; i++)
            _columns[i].Text.Text = counts[0] < MostShown ? _columns[i].Numbers[counts[i]] : "";
    }
}
