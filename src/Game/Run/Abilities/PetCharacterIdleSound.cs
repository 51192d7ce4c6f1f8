using Drovane.Kit;

namespace Drovane.Run.Abilities;

/// <summary>Makes itself heard now and then.</summary>
public sealed class PetCharacterIdleSound : CharacterAbility
{
    private string? _sound;
    private float _idleIn;
    private float _greetingIn;
    private bool _isLooping;

    [Authored("Is heard once the room is cleared.")] public bool StartOnEmptyRoom { get; init; } = true;
    [Authored("May be heard as the room begins.")] public bool PlayOnRoomEnter { get; init; }
    [Authored("How likely, in hundredths of a percent.")] public int RoomEnterSoundChance { get; init; } = 1000;
    [Authored("Seconds until then.")] public float RoomEnterDelay { get; init; } = 0.5f;
    [Authored("Fewest seconds between two sounds.")] public float MinIdleDelay { get; init; } = 6f;
    [Authored("Most seconds between two sounds.")] public float MaxIdleDelay { get; init; } = 12f;

    public void EnableIdleInLoop(bool isLooping) => _isLooping = isLooping;

    public void PlayIdleSoundNow() => Audio.Play(_sound ??= $"PetIdle{Character.Object.Name}");

    protected override void Initialization() => (_idleIn, _greetingIn) = (Rng.Range(MinIdleDelay, MaxIdleDelay), RoomEnterDelay);

    protected internal override void ProcessAbility()
    {
        var isIdle = _isLooping || (StartOnEmptyRoom && DrovaneLevelManager.Instance is { IsAllEnemiesKilled: true });
        if (isIdle && (_idleIn -= Time.Delta) <= 0f)
        {
            _idleIn = Rng.Range(MinIdleDelay, MaxIdleDelay);
            PlayIdleSoundNow();
        }

        if (_isLooping || !PlayOnRoomEnter || (_greetingIn -= Time.Delta) > 0f)
            return;

        _greetingIn = float.PositiveInfinity;
        if (Rng.Range(0, 10000) < RoomEnterSoundChance)
            PlayIdleSoundNow();
    }
}
