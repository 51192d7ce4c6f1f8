namespace Drovane.Run.Effects;

/// <summary>Fades all drawings on and below its object in and out. It begins unseen.</summary>
public sealed class FadingLook : Component
{
    private readonly List<Drawable> _drawings = [];
    private float[] _alphas = [];

    [Authored("For a whole fade.")] public float Seconds { get; init; } = 0.3f;

    public bool IsShown { get; set; }

    /// <summary>0 to 1.</summary>
    public float Level { get; private set; }

    protected override void OnCreated()
    {
        Object.GetAllBelow(_drawings, inactive: true);
        _alphas = [.. _drawings.Select(drawing => drawing.Color.A)];
        Show();
    }

    protected override void OnUpdate(float seconds)
    {
        var level = Math.Clamp(Level + (IsShown ? seconds : -seconds) / Seconds, 0f, 1f);
        if (level == Level)
            return;

        Level = level;
        Show();
    }

    private void Show()
    {
        for (var i = 0; i < _drawings.Count; i++)
            (_drawings[i].Color, _drawings[i].Visible) = (_drawings[i].Color with { A = _alphas[i] * Level }, Level > 0f);
    }
}
