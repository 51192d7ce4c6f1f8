using Drovane.Kit;

namespace Drovane.Run.Rooms;

/// <summary>Lets the shelves of a library slide to their new places as each wave comes.</summary>
public sealed class WaveShelves : Component, IHear<GameEvent>
{
    private DrovaneLevel? _room;

    [Authored("Heard as they set out.")] public string Sound { get; init; } = "Drag";

    /// <summary>The platforms that go with that wave, from 1.</summary>
    public static string GroupOf(int wave) => $"Wave{wave}";

    void IHear<GameEvent>.Hear(in GameEvent e)
    {
        if (e.Name != "WaveStarted" || _room is not { IsWaveLevel: true, IsEndlessWaves: false }
            || DrovanePlatformManager.Instance is not { } platforms)
            return;

        platforms.AuthorizeMovement(GroupOf(_room.CurrentWave + 1));
        Audio.PlayAt(Sound, Position);
    }

    protected override void OnCreated() => _room = GetAbove<DrovaneLevel>();
}
