namespace Drovane.Foundation;

/// <summary>Shows the frame rate at the top of the screen.</summary>
public sealed class FpsCounter : Component
{
    // Prepared, so that showing them allocates nothing.
    private static readonly string[] Texts = [.. Enumerable.Range(0, FpsCalculator.MostFps + 1).Select(fps => $"{fps:00}")];

    private FpsCalculator _calculator = null!;
    private Label _text = null!;

    public static FpsCounter? Current { get => field.OrNull(); private set; }

    /// <summary>Only where the environment asks for it.</summary>
    public static void Create()
    {
        if (S.EnvironmentConfigurationManager.ActiveConfiguration.ShowFps)
            Show();
    }

    public static FpsCounter Show()
    {
        var (root, text) = CornerText.Create("FpsCounter", 60f, static panel => panel.Top = 0f);
        var calculator = root.Add(new FpsCalculator());
        calculator.Init();
        return Current = root.Add(new FpsCounter { _calculator = calculator, _text = text });
    }

    protected override void OnUpdate(float seconds) => _text.Text = Texts[_calculator.CurrentFps];
}
