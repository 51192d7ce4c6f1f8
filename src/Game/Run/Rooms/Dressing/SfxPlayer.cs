using Drovane.Run.Hazards;

namespace Drovane.Run.Rooms;

/// <summary>Sounds when somebody leaves its area.</summary>
public sealed class SfxPlayer : Component
{
    private bool _played;

    [Authored("The sound.", Required = true)] public string SoundId { get; init; } = "";

    [Authored("Only the first time.")] public bool PlayOnlyOnce { get; init; }

    protected override void OnCreated() => Require<TriggerCollider>().Left += PlaySound;

    private void PlaySound(Collider by)
    {
        if (_played && PlayOnlyOnce)
            return;

        _played = true;
        Audio.Play(SoundId);
    }
}
