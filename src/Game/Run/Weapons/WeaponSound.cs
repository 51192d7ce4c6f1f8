namespace Drovane.Run.Weapons;

/// <summary>How the shots of a weapon sound. Those of enemies come from their side.</summary>
public sealed class WeaponSound : Component
{
    private long _lastFramePlayed;
    private string? _element;
    private string _shot = "";

    [Authored("Sounds with each shot. A sound that has the weapon's element behind this name comes first.")]
    public string ProjectileSoundId { get; init; } = "";

    [Authored("Sounds when a shot ends.")] public string DeathSoundId { get; init; } = "";

    public bool IsEnemy { get; set; }

    /// <summary>Once a frame, however many shots there are.</summary>
    public void PlayProjectileSpawned()
    {
        if (_lastFramePlayed == Time.Frame)
            return;

        _lastFramePlayed = Time.Frame;
        if (_shot.Length == 0 || _element != Object.Palette)
            (_element, _shot) = (Object.Palette, Audio.Has(ProjectileSoundId + Object.Palette) ? ProjectileSoundId + Object.Palette
                : ProjectileSoundId);
        Play(_shot, Position);
    }

    public void PlayProjectileDeath(Vector2 position) => Play(DeathSoundId, position);

    private void Play(string id, Vector2 position)
    {
        if (IsEnemy)
            Audio.PlayAt(id, position);
        else
            Audio.Play(id);
    }
}
