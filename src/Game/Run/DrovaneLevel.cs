namespace Drovane.Run;

/// <summary>What kind of room this is.</summary>
[Order(-500)]
public partial class DrovaneLevel : Component
{
    [Authored("Enemies come in waves.")] public bool IsWaveLevel { get; set; }

    [Authored("Full of traps: the hero returns to the start and keeps its distance from walls more exactly.")] public bool IsTrapLevel { get; init; }

    [Authored("Everything floats.")] public bool IsUnderwaterLevel { get; init; }

    /// <summary>Everything solid in it, taken at its start. Shots beyond are lost.</summary>
    public Box LevelBoundsFromColliders { get; private set; } = Box.Empty;

    public bool IsLevelComplete { get; set; }

    /// <summary>From 0.</summary>
    public int CurrentWave { get; set; }

    protected override void OnStart() => LevelBoundsFromColliders = Object.Bounds;
}
